import { serverClock } from '../../platform/serverClock'
import { util } from '../../platform/util'
import type { OssEntity } from '../../records/files'

const validSeconds = 1200

const byKey = ([keyA]: [string, string], [keyB]: [string, string]) => (keyA < keyB ? -1 : 1)

/** Names and values as they go into the signature, sorted by name. */
function formatForSignature(values: Record<string, string>) {
  const entries = Object.entries(values)
    .map(([key, value]): [string, string] => [key.toLowerCase(), value])
    .sort(byKey)
  return {
    names: entries.map(([key]) => key).join(';'),
    text: entries.map(([key, value]) => `${encodeURIComponent(key)}=${encodeURIComponent(value)}`).join('&'),
  }
}

function queryOf(path: string): Record<string, string> {
  if (!path.includes('?')) return {}
  const pairs = path
    .split('?')
    .at(-1)!
    .split('&')
    .map((pair) => pair.split('='))
  return Object.fromEntries(pairs.map((parts) => [parts[0]!, parts.at(-1)!]))
}

/** The `Authorization` header for a PUT request to the storage, as required by its XML API. */
export function signRequest(credentials: OssEntity, signedHeaders: Record<string, string>, objectName: string): string {
  const { seconds } = serverClock
  const keyTime = `${seconds};${seconds + validSeconds}`
  const signKey = util.hmacSha1Hex(keyTime, credentials.tempSecretKey ?? '')
  const path = (credentials.path ?? '') + objectName
  const parameters = formatForSignature(queryOf(path))
  const headers = formatForSignature(signedHeaders)
  const request = `put\n${path}\n${parameters.text}\n${headers.text}\n`
  const signature = util.hmacSha1Hex(`sha1\n${keyTime}\n${util.sha1Hex(request)}\n`, signKey)
  return [
    'q-sign-algorithm=sha1',
    `q-ak=${credentials.tempSecretId ?? ''}`,
    `q-sign-time=${keyTime}`,
    `q-key-time=${keyTime}`,
    `q-header-list=${headers.names}`,
    `q-url-param-list=${parameters.names}`,
    `q-signature=${signature}`,
  ].join('&')
}

import { serverClock } from '../../platform/serverClock'
import { util } from '../../platform/util'
import type { OssEntity } from '../../records/files'

const validSeconds = 1200

const byKey = ([one]: [string, string], [other]: [string, string]) => (one < other ? -1 : 1)

/** Names and values as they go into the signature, sorted by name. */
function signed(values: Record<string, string>) {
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
export function signRequest(grant: OssEntity, signedHeaders: Record<string, string>, objectName: string): string {
  const { seconds } = serverClock
  const keyTime = `${seconds};${seconds + validSeconds}`
  const signKey = util.hmacSha1Hex(keyTime, grant.tempSecretKey ?? '')
  const path = (grant.path ?? '') + objectName
  const parameters = signed(queryOf(path))
  const headers = signed(signedHeaders)
  const request = `put\n${path}\n${parameters.text}\n${headers.text}\n`
  const signature = util.hmacSha1Hex(`sha1\n${keyTime}\n${util.sha1Hex(request)}\n`, signKey)
  return [
    'q-sign-algorithm=sha1',
    `q-ak=${grant.tempSecretId ?? ''}`,
    `q-sign-time=${keyTime}`,
    `q-key-time=${keyTime}`,
    `q-header-list=${headers.names}`,
    `q-url-param-list=${parameters.names}`,
    `q-signature=${signature}`,
  ].join('&')
}

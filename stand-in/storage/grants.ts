import { util } from '../../app/platform/util'
import { bytesOf } from '../shared/base64'

interface Grant {
  id: string
  secret: string
  token: string
  /** The keys that may be written begin with this. */
  keyPrefix: string
}

/** Temporary permissions to write files, by token. */
const grantsByToken = new Map<string, Grant>()
/** The grant that has reserved each key. */
const grantsByKey = new Map<string, Grant>()

export function createUploadGrant(keyPrefix: string) {
  const grant: Grant = { id: `id-${util.uuidV4()}`, secret: util.uuidV4(), token: util.uuidV4(), keyPrefix }
  grantsByToken.set(grant.token, grant)
  return grant
}

/** Reserves a key for a grant. Returns false if the grant doesn't cover the key, or another one has reserved the key. */
function reserve(grant: Grant, key: string) {
  if (!key.startsWith(grant.keyPrefix) || (grantsByKey.get(key) ?? grant) !== grant) return false
  grantsByKey.set(key, grant)
  return true
}

const formSecret = util.uuidV4()

/** Creates the permission to upload one file by a form. */
export function createFormPolicy(key: string) {
  const expiration = new Date(Date.now() + 600_000).toISOString()
  const policy = btoa(String.fromCharCode(...new TextEncoder().encode(JSON.stringify({ expiration, key }))))
  return { accessid: 'stand-in', expire: expiration, policy, signature: util.hmacSha1Hex(policy, formSecret) }
}

export function isFormAllowed(form: FormData) {
  const policy = String(form.get('policy'))
  if (form.get('signature') !== util.hmacSha1Hex(policy, formSecret)) return false
  const { expiration, key } = JSON.parse(new TextDecoder().decode(bytesOf(policy)))
  return form.get('key') === key && new Date(expiration) > new Date()
}

/** Checks the signature in the "Authorization" header, and reserves the key for its grant. Returns whether both succeeded. */
export function authorizePut(key: string, url: URL, headers: Record<string, string>) {
  const grant = grantsByToken.get(headers['x-cos-security-token'] ?? '')
  const authorization = new URLSearchParams(headers.authorization)
  const keyTime = authorization.get('q-key-time') ?? ''
  const [, end] = keyTime.split(';')
  if (!grant || Number(end) * 1000 < Date.now()) return false
  const signedHeaders = (authorization.get('q-header-list') ?? '')
    .split(';')
    .map((name) => `${name}=${encodeURIComponent(name === 'host' ? url.host : (headers[name] ?? ''))}`)
    .join('&')
  const request = util.sha1Hex(`put\n${url.pathname}\n\n${signedHeaders}\n`)
  return (
    authorization.get('q-signature') === util.hmacSha1Hex(`sha1\n${keyTime}\n${request}\n`, util.hmacSha1Hex(keyTime, grant.secret)) &&
    reserve(grant, key)
  )
}

/** Like `authorizePut`, but the signature is in the URL. Requests about large files are signed this way. */
export function authorizeSignedUrl(key: string, method: string, url: URL, headers: Record<string, string>) {
  const { Signature, Expires, OSSAccessKeyId: _, ...signedParameters } = Object.fromEntries(url.searchParams)
  const grant = grantsByToken.get(signedParameters['security-token'] ?? '')
  if (!grant || Number(Expires) * 1000 < Date.now()) return false
  const query = Object.entries(signedParameters)
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .map(([name, value]) => (value ? `${name}=${value}` : name))
    .join('&')
  const ownHeaders = headers['x-oss-complete-all'] ? `x-oss-complete-all:${headers['x-oss-complete-all']}\n` : ''
  const signedText = `${method}\n\n\n${Expires}\n${ownHeaders}${decodeURIComponent(url.pathname)}?${query}`
  const bytes = util.hmacSha1Hex(signedText, grant.secret).match(/../g)!
  const isSigned = Signature === btoa(String.fromCharCode(...bytes.map((byte) => Number.parseInt(byte, 16))))
  return isSigned && reserve(grant, key)
}

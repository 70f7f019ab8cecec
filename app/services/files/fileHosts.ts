import { domains } from '../../core/requests/domains'

const {
  VITE_RETIRED_FILE_HOST: retired,
  VITE_PUBLIC_FILE_HOST: publicHost,
  VITE_PRIVATE_FILE_HOST: privateHost,
  VITE_FACE_HOSTS: faceHosts = '',
} = import.meta.env as Record<string, string>
const current = new URL(publicHost || '/', location.href).href

/** Where a public file lies, by its path on the file host. */
export const publicFile = (path: string) => current + path

/** Records still name the host that public files used to lie on. */
export const currentAddress = (url: string) => (retired ? url.replaceAll(retired, current) : url)

/** Files of chats are given out under a signed address only. */
export const isPrivateFile = (url: string) => Boolean(privateHost) && url.includes(privateHost!)

const hostOf = (url: string) => new URL(url, location.href).host
const hosts = [current, privateHost, ...faceHosts.split(' ')].flatMap((url) => (url ? hostOf(url) : []))

/**
 * The address of a picture that anybody may have named; empty unless the picture lies with the platform, on one of the hosts of
 * faces, or comes along with its address. Any other server would learn who looks at it, when and from where.
 */
export function trustedPicture(address: unknown): string {
  if (typeof address !== 'string' || !URL.canParse(address)) return ''
  const url = currentAddress(address)
  return /^(data|blob):/i.test(url) || hosts.includes(hostOf(url)) || domains.isOwn(url) ? address : ''
}

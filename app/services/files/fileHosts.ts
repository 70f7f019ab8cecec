import { domains } from '../../core/requests/domains'

const {
  VITE_RETIRED_FILE_HOST: retiredHost,
  VITE_PUBLIC_FILE_HOST: publicHost,
  VITE_PRIVATE_FILE_HOST: privateHost,
  VITE_FACE_HOSTS: faceHosts = '',
} = import.meta.env as Record<string, string>
const publicBaseUrl = new URL(publicHost || '/', location.href).href

export const publicFileUrl = (path: string) => publicBaseUrl + path

/** Old records contain the former host of public files. Replaces it with the current one. */
export const replaceRetiredHost = (url: string) => (retiredHost ? url.replaceAll(retiredHost, publicBaseUrl) : url)

/** Files of chats can be downloaded only with a signed URL. */
export const isPrivateFile = (url: string) => Boolean(privateHost) && url.includes(privateHost!)

const hostOf = (url: string) => new URL(url, location.href).host
const trustedHosts = [publicBaseUrl, privateHost, ...faceHosts.split(' ')].flatMap((url) => (url ? hostOf(url) : []))

/**
 * Returns the URL of a picture that another user has set, or '' if its host is not trusted. Any other server would learn who
 * views the picture, when and from where. Trusted are `data:` and `blob:` URLs, the company's hosts, and `VITE_FACE_HOSTS`.
 */
export function trustedPictureUrl(address: unknown): string {
  if (typeof address !== 'string' || !URL.canParse(address)) return ''
  const url = replaceRetiredHost(address)
  return /^(data|blob):/i.test(url) || trustedHosts.includes(hostOf(url)) || domains.isCompanyUrl(url) ? address : ''
}

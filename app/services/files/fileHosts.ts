const {
  VITE_RETIRED_FILE_HOST: retired,
  VITE_PUBLIC_FILE_HOST: publicHost,
  VITE_PRIVATE_FILE_HOST: privateHost,
} = import.meta.env as Record<string, string>
const current = new URL(publicHost || '/', location.href).href

/** Where a public file lies, by its path on the file host. */
export const publicFile = (path: string) => current + path

/** Records still name the host that public files used to lie on. */
export const currentAddress = (url: string) => (retired ? url.replaceAll(retired, current) : url)

/** Files of chats are given out under a signed address only. */
export const isPrivateFile = (url: string) => Boolean(privateHost) && url.includes(privateHost!)

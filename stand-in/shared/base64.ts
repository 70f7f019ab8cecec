export const bytesOf = (base64: string) => Uint8Array.from(atob(base64), (letter) => letter.charCodeAt(0))

/** Returns the bytes of a file that was imported with `?inline`. */
export const bytesOfDataUrl = (dataUrl: string) => bytesOf(dataUrl.slice(dataUrl.indexOf(',') + 1))

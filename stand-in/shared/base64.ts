export const bytesOf = (base64: string) => Uint8Array.from(atob(base64), (letter) => letter.charCodeAt(0))

/** What a file holds that is imported with `?inline`. */
export const bytesInline = (dataUrl: string) => bytesOf(dataUrl.slice(dataUrl.indexOf(',') + 1))

const shownBytes = 1024 ** 2

/** The beginning of a text file, in the encoding that it turns out to have. */
export async function readText(file: Blob): Promise<string> {
  const bytes = await file.slice(0, shownBytes).arrayBuffer()
  const rest = file.size > shownBytes ? '\n……' : ''
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes, { stream: true }) + rest // the last character may be cut
  } catch {
    return new TextDecoder('gb18030').decode(bytes) + rest
  }
}

const maxBytes = 1024 ** 2

/** The first megabyte of a text file, decoded as UTF-8 or, if that fails, as GB 18030. */
export async function readText(file: Blob): Promise<string> {
  const bytes = await file.slice(0, maxBytes).arrayBuffer()
  const ending = file.size > maxBytes ? '\n……' : ''
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes, { stream: true }) + ending // the last character may be incomplete
  } catch {
    return new TextDecoder('gb18030').decode(bytes) + ending
  }
}

import type { Context } from 'hono'

/** Returns the first and last byte of the range that a player or a resumed download requests. */
function rangeOf(header: string | undefined, size: number): [number, number] | null {
  const [, first, last] = /^bytes=(\d*)-(\d*)$/.exec(header ?? '') ?? []
  if (!first && !last) return null
  const start = first ? Number(first) : Math.max(0, size - Number(last))
  return [start, first && last ? Math.min(Number(last), size - 1) : size - 1]
}

/**
 * Responds with a file or the requested range. The response is sandboxed, because users' HTML files must not run as pages of the
 * app.
 */
export function sendFile(context: Context, file: Blob) {
  const headers = {
    'Content-Type': file.type || 'application/octet-stream',
    'Accept-Ranges': 'bytes',
    'X-Content-Type-Options': 'nosniff',
    'Content-Security-Policy': 'sandbox',
  }
  const range = rangeOf(context.req.header('Range'), file.size)
  if (!range) return context.body(file.stream(), 200, { ...headers, 'Content-Length': String(file.size) })
  const [start, end] = range
  if (start > end) return context.body(null, 416, { 'Content-Range': `bytes */${file.size}` })
  const partHeaders = { 'Content-Length': String(end - start + 1), 'Content-Range': `bytes ${start}-${end}/${file.size}` }
  return context.body(file.slice(start, end + 1, file.type).stream(), 206, { ...headers, ...partHeaders })
}

import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex } from '@noble/hashes/utils.js'

// Reads the file in a worker and in pieces, because update packages are large.

self.onmessage = async ({ data: file }: MessageEvent<Blob>) => {
  try {
    const hash = md5.create()
    const reader = file.stream().getReader()
    for (let part = await reader.read(); !part.done; part = await reader.read()) hash.update(part.value)
    self.postMessage({ checksum: bytesToHex(hash.digest()) })
  } catch (error) {
    self.postMessage({ error })
  }
}

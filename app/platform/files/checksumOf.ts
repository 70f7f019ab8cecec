/** The MD5 of a file, in lower case. */
export async function checksumOf(file: Blob): Promise<string> {
  const worker = new Worker(new URL('./checksum.worker.ts', import.meta.url), { type: 'module' })
  try {
    return await new Promise((resolve, reject) => {
      worker.onmessage = ({ data: { checksum, error } }) => (error ? reject(error) : resolve(checksum))
      worker.onerror = ({ message }) => reject(new Error(message))
      worker.postMessage(file)
    })
  } finally {
    worker.terminate()
  }
}

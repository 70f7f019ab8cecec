/** Runs a function beside the page. It may use nothing but its input. */
export async function runInWorker<Input, Result>(pure: (input: Input) => Result, input: Input): Promise<Awaited<Result>> {
  const code = `onmessage = async ({ data }) => {
    try {
      postMessage({ result: await (${pure})(data) })
    } catch (error) {
      postMessage({ error })
    }
  }`
  const address = URL.createObjectURL(new Blob([code], { type: 'text/javascript' }))
  const worker = new Worker(address)
  try {
    return await new Promise((resolve, reject) => {
      worker.onmessage = ({ data }) => ('error' in data ? reject(data.error) : resolve(data.result))
      worker.onerror = ({ message }) => reject(new Error(message))
      worker.postMessage(input)
    })
  } finally {
    worker.terminate()
    URL.revokeObjectURL(address)
  }
}

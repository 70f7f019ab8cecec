let freeSlots = 3
const waitingUploads: (() => void)[] = []

/**
 * Runs at most three uploads at a time in the whole app. More would slow each other down, and time out while they wait for a free
 * connection of the browser.
 */
export async function withUploadSlot<T>(upload: () => Promise<T>): Promise<T> {
  if (freeSlots > 0) freeSlots--
  else await new Promise<void>((resolve) => waitingUploads.push(resolve))
  try {
    return await upload()
  } finally {
    const startNext = waitingUploads.shift()
    if (startNext) startNext()
    else freeSlots++
  }
}

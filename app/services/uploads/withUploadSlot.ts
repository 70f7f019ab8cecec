let free = 3
const waiting: (() => void)[] = []

/**
 * Runs at most three uploads at a time in the whole app. More would slow each other down, and time out while they wait for a free
 * connection of the browser.
 */
export async function withUploadSlot<T>(upload: () => Promise<T>): Promise<T> {
  if (free > 0) free--
  else await new Promise<void>((resolve) => waiting.push(resolve))
  try {
    return await upload()
  } finally {
    const next = waiting.shift()
    if (next) next()
    else free++
  }
}

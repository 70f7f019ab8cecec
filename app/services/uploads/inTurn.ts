let free = 3
const waiting: (() => void)[] = []

/**
 * Uploads three files at a time, whoever asks. More of them would slow each other down, and those for which the browser has
 * no connection left would time out before they begin.
 */
export async function inTurn<T>(upload: () => Promise<T>): Promise<T> {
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

/** The test files that run in one browser, one after the other, share its disk: each begins with an empty one. */
export async function emptyDisk() {
  const disk = await (await navigator.storage.getDirectory()).getDirectoryHandle('disk', { create: true })
  for await (const name of (disk as any).keys()) await disk.removeEntry(name, { recursive: true })
}

await emptyDisk()

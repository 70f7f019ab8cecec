/** Deletes all files before each test file, because test files that run in the same browser share them. */
export async function emptyDisk() {
  const disk = await (await navigator.storage.getDirectory()).getDirectoryHandle('disk', { create: true })
  for await (const name of (disk as any).keys()) await disk.removeEntry(name, { recursive: true })
}

await emptyDisk()

const units = ['KB', 'MB', 'GB']

/** Returns a size for display, such as "1023B", "1.00KB" or "2.50MB". */
export function showFileSize(bytes: number): string {
  if (bytes < 1024) return `${Math.floor(bytes)}B`
  const power = bytes < 1024 ** 2 ? 1 : bytes < 1024 ** 3 ? 2 : 3
  return `${(bytes / 1024 ** power).toFixed(2)}${units[power - 1]}`
}

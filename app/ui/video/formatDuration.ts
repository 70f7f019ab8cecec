const twoDigits = (value: number) => String(Math.floor(value)).padStart(2, '0')

/** Returns "04:31", or "01:04:31" if the video is longer than an hour. */
export function formatDuration(seconds: number, duration: number): string {
  const minutes = `${twoDigits((seconds / 60) % 60)}:${twoDigits(seconds % 60)}`
  return duration > 3600 ? `${twoDigits(seconds / 3600)}:${minutes}` : minutes
}

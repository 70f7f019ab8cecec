const twoDigits = (value: number) => String(Math.floor(value)).padStart(2, '0')

/** "04:31", and "01:04:31" in a video that takes hours. */
export function timeText(seconds: number, duration: number): string {
  const minutes = `${twoDigits((seconds / 60) % 60)}:${twoDigits(seconds % 60)}`
  return duration > 3600 ? `${twoDigits(seconds / 3600)}:${minutes}` : minutes
}

const twoDigits = (value: number) => String(value).padStart(2, '0')

/** Formats seconds as "0:59" or "1:00:01". */
export function formatVideoTime(seconds: number): string {
  if (seconds < 1) return '0:01'
  if (seconds >= 86_400) return '1d+'
  const wholeSeconds = Math.floor(seconds)
  const [hours, minutes] = [Math.floor(wholeSeconds / 3600), Math.floor(wholeSeconds / 60) % 60]
  const secondsText = twoDigits(wholeSeconds % 60)
  return hours ? `${hours}:${twoDigits(minutes)}:${secondsText}` : `${minutes}:${secondsText}`
}

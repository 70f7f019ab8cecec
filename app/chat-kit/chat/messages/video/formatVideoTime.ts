const twoDigits = (value: number) => String(value).padStart(2, '0')

/** "0:59", "1:00:01". */
export function formatVideoTime(seconds: number): string {
  if (seconds < 1) return '0:01'
  if (seconds >= 86_400) return '1d+'
  const whole = Math.floor(seconds)
  const [hours, minutes] = [Math.floor(whole / 3600), Math.floor(whole / 60) % 60]
  const end = twoDigits(whole % 60)
  return hours ? `${hours}:${twoDigits(minutes)}:${end}` : `${minutes}:${end}`
}

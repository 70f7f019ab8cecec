import dayjs from 'dayjs'

/** The number with two digits after the point, cut and not rounded. */
export function formatNum(value: number): string {
  const [whole, fraction = ''] = String(value).split('.')
  return `${whole}.${fraction.slice(0, 2).padEnd(2, '0')}`
}

export function calculateSize(bytes: number | null | undefined): string {
  if (bytes == null) return '0KB'
  if (bytes < 1024) return `${bytes}B`
  return bytes > 1024 ** 2 ? `${formatNum(bytes / 1024 ** 2)}MB` : `${formatNum(bytes / 1024)}KB`
}

/** The middle of a phone number is nobody's business. */
export function getEncryptedPhone(phone: string): string {
  return phone.slice(0, 3) + phone.slice(3).replace(/\d{4}/, '****')
}

/** A number as it is typed, without sign or exponent; with a fraction only where `checkDouble` allows it. */
export function checkoutIsNumber(text: string, { checkDouble = false } = {}): boolean {
  return (checkDouble ? /^\d+(\.\d+)?$/ : /^\d+$/).test(text)
}

export function formatTimestamp(seconds: number): string | null {
  const time = dayjs.unix(seconds)
  return time.isValid() ? time.format('YYYY-MM-DD HH:mm:ss') : null
}

import dayjs from 'dayjs'

/** Formats a number with two decimals, truncated and not rounded. */
export function formatNum(value: number): string {
  const [whole, fraction = ''] = String(value).split('.')
  return `${whole}.${fraction.slice(0, 2).padEnd(2, '0')}`
}

export function calculateSize(bytes: number | null | undefined): string {
  if (bytes == null) return '0KB'
  if (bytes < 1024) return `${bytes}B`
  return bytes > 1024 ** 2 ? `${formatNum(bytes / 1024 ** 2)}MB` : `${formatNum(bytes / 1024)}KB`
}

/** Hides the middle of a phone number: 138****5678. */
export function getEncryptedPhone(phone: string): string {
  return phone.slice(0, 3) + phone.slice(3).replace(/\d{4}/, '****')
}

/** Whether a text is a number without sign or exponent. Decimals are allowed only with `checkDouble`. */
export function checkoutIsNumber(text: string, { checkDouble = false } = {}): boolean {
  return (checkDouble ? /^\d+(\.\d+)?$/ : /^\d+$/).test(text)
}

export function formatTimestamp(seconds: number): string | null {
  const time = dayjs.unix(seconds)
  return time.isValid() ? time.format('YYYY-MM-DD HH:mm:ss') : null
}

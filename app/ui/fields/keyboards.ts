interface Keyboard {
  inputMode: 'text' | 'decimal' | 'tel' | 'email' | 'url' | 'search'
  /** How what is typed is kept. */
  plain?: (text: string) => string
}

/** Full-width digits, and the point of a Chinese keyboard, become those that count. */
const plainNumber = (text: string) => text.normalize('NFKC').replaceAll('。', '.')

/** Without what an address book puts before a mobile number and between its digits. */
const plainPhone = (text: string) =>
  text
    .normalize('NFKC')
    .replace(/[\s\p{Pd}\p{Cf}]/gu, '')
    .replace(/^(\+|00)?86(?=1\d{10}$)/, '')

/** Most accounts are phone numbers; a name stays as it is typed. */
function plainAccount(text: string) {
  const phone = plainPhone(text)
  return /^1\d{10}$/.test(phone) ? phone : text
}

/** What a field is for, which decides how it is typed in. */
export const keyboards = {
  text: { inputMode: 'text' },
  number: { inputMode: 'decimal', plain: plainNumber },
  phone: { inputMode: 'tel', plain: plainPhone },
  email: { inputMode: 'email' },
  url: { inputMode: 'url' },
  account: { inputMode: 'text', plain: plainAccount },
  password: { inputMode: 'text' },
  search: { inputMode: 'search' },
} satisfies Record<string, Keyboard>

export type KeyboardType = keyof typeof keyboards
export const keyboardFor = (type: KeyboardType): Keyboard => keyboards[type]

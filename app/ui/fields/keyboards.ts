interface Keyboard {
  inputMode: 'text' | 'decimal' | 'tel' | 'email' | 'url' | 'search'
  /** How what is typed is kept. */
  plain?: (text: string) => string
}

/** Full-width characters, and the point of a Chinese keyboard, become those that count. */
const halfWidth = (text: string) => text.normalize('NFKC').replaceAll('。', '.')

/** Without the blanks, seen and unseen, that come along with what was copied. */
const plainCode = (text: string) => halfWidth(text).replace(/[\s\p{Cf}]/gu, '')

/** Without what an address book puts before a mobile number and between its digits. */
const plainPhone = (text: string) =>
  plainCode(text)
    .replace(/[\p{Pd}()]/gu, '')
    .replace(/^(\+|00)?86(?=1\d{10}$)/, '')

/** Most accounts are phone numbers; the others are names and e-mail addresses. */
function plainAccount(text: string) {
  const phone = plainPhone(text)
  return /^1\d{10}$/.test(phone) ? phone : halfWidth(text)
}

/** What a field is for, which decides how it is typed in. */
export const keyboards = {
  text: { inputMode: 'text' },
  number: { inputMode: 'decimal', plain: plainCode },
  /** Digits and letters: of a card, a licence. */
  code: { inputMode: 'text', plain: plainCode },
  phone: { inputMode: 'tel', plain: plainPhone },
  email: { inputMode: 'email', plain: plainCode },
  url: { inputMode: 'url' },
  account: { inputMode: 'text', plain: plainAccount },
  password: { inputMode: 'text' },
  search: { inputMode: 'search' },
} satisfies Record<string, Keyboard>

export type KeyboardType = keyof typeof keyboards
export const keyboardFor = (type: KeyboardType): Keyboard => keyboards[type]

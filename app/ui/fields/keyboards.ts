interface Keyboard {
  inputMode: 'text' | 'decimal' | 'tel' | 'email' | 'url' | 'search'
  /** Normalizes the typed text. */
  plain?: (text: string) => string
}

/** Converts full-width characters and the Chinese full stop to plain ones. */
const halfWidth = (text: string) => text.normalize('NFKC').replaceAll('。', '.')

/** Converts full-width characters, and removes spaces and invisible characters, which often come with copied text. */
const plainCode = (text: string) => halfWidth(text).replace(/[\s\p{Cf}]/gu, '')

/** Normalizes a phone number. Removes the country code and the separators that an address book adds to it. */
const plainPhone = (text: string) =>
  plainCode(text)
    .replace(/[\p{Pd}()]/gu, '')
    .replace(/^(\+|00)?86(?=1\d{10}$)/, '')

/** Most accounts are phone numbers. Others are names and e-mail addresses. */
function plainAccount(text: string) {
  const phone = plainPhone(text)
  return /^1\d{10}$/.test(phone) ? phone : halfWidth(text)
}

/** The kinds of fields. Each defines the keyboard and how the text is normalized. */
const keyboards = {
  text: { inputMode: 'text' },
  number: { inputMode: 'decimal', plain: plainCode },
  /** Digits and letters, such as the number of a card or a licence. */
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

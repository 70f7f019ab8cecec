interface Keyboard {
  inputMode: 'text' | 'decimal' | 'tel' | 'email' | 'url' | 'search'
  normalize?: (text: string) => string
}

/** Converts full-width characters and the Chinese full stop to plain ones. */
const toHalfWidth = (text: string) => text.normalize('NFKC').replaceAll('。', '.')

/** Converts full-width characters, and removes spaces and invisible characters, which often come with copied text. */
const normalizeCode = (text: string) => toHalfWidth(text).replace(/[\s\p{Cf}]/gu, '')

/** Normalizes a phone number. Removes the country code and the separators that an address book adds to it. */
const normalizePhone = (text: string) =>
  normalizeCode(text)
    .replace(/[\p{Pd}()]/gu, '')
    .replace(/^(\+|00)?86(?=1\d{10}$)/, '')

/** Most accounts are phone numbers. Others are names and e-mail addresses. */
function normalizeAccount(text: string) {
  const phone = normalizePhone(text)
  return /^1\d{10}$/.test(phone) ? phone : toHalfWidth(text)
}

/** The kinds of fields. Each defines the keyboard and how the text is normalized. */
const keyboards = {
  text: { inputMode: 'text' },
  number: { inputMode: 'decimal', normalize: normalizeCode },
  /** Digits and letters, such as the number of a card or a licence. */
  code: { inputMode: 'text', normalize: normalizeCode },
  phone: { inputMode: 'tel', normalize: normalizePhone },
  email: { inputMode: 'email', normalize: normalizeCode },
  url: { inputMode: 'url' },
  account: { inputMode: 'text', normalize: normalizeAccount },
  password: { inputMode: 'text' },
  search: { inputMode: 'search' },
} satisfies Record<string, Keyboard>

export type KeyboardType = keyof typeof keyboards
export const keyboardFor = (type: KeyboardType): Keyboard => keyboards[type]

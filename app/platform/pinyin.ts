import type { pinyin as convert } from 'pinyin-pro'

let toPinyin: typeof convert | undefined

export const pinyin = {
  /** Loads the pronunciation of characters. Until then, only names in Latin letters have an initial. */
  async load() {
    toPinyin ??= (await import('pinyin-pro')).pinyin
  },

  /** Returns the letter under which a name is listed, or "#". The first character gets the pronunciation that it has in surnames. */
  initial(text: string): string {
    const beginning = text.trimStart().slice(0, 4)
    const letter = (toPinyin?.(beginning, { toneType: 'none', surname: 'head', type: 'array' })[0] ?? beginning).charAt(0).toUpperCase()
    return /[A-Z]/.test(letter) ? letter : '#'
  },
}

import type { pinyin as convert } from 'pinyin-pro'

let read: typeof convert | undefined

export const pinyin = {
  /** Fetches the readings. Until they are here, only what is written in Latin letters has an initial. */
  async load() {
    read ??= (await import('pinyin-pro')).pinyin
  },

  /** The letter under which a name is listed, "#" for all others. A surname is read as one. */
  initial(text: string): string {
    const beginning = text.trimStart().slice(0, 4)
    const letter = (read?.(beginning, { toneType: 'none', surname: 'head', type: 'array' })[0] ?? beginning).charAt(0).toUpperCase()
    return /[A-Z]/.test(letter) ? letter : '#'
  },
}

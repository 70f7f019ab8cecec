import { useEffect, useState } from 'react'
import { pinyin } from '../../platform/pinyin'

export interface SectionedEntry<T> {
  /** The letter of the section, "@" for items at the top, or "#" for names without a letter, at the end. */
  tag: string
  item: T
}

let isPinyinLoaded = false
/** Letters by the first two characters of a name. Caching them is worthwhile, because many names begin alike. */
const letterCache = new Map<string, string>()

function letterOf(name: string): string {
  const beginning = name.trimStart().slice(0, 2)
  const letter = letterCache.get(beginning) ?? pinyin.initial(beginning)
  if (isPinyinLoaded) letterCache.set(beginning, letter)
  return letter
}

const rankOf = (tag: string) => (tag === '@' ? 0 : tag === '#' ? 128 : tag.charCodeAt(0))

/** The order of a Chinese dictionary, which keeps equal family names together. */
const compareNames = new Intl.Collator('zh').compare

/** Groups items by the first letters of their names, and sorts each group by name. Items under "@" and "#" keep their order. */
export function groupByFirstLetter<T>(
  items: readonly T[],
  nameOf: (item: T) => string,
  isOnTop?: (item: T) => boolean,
): SectionedEntry<T>[] {
  return items
    .map((item) => {
      const name = nameOf(item)
      return { tag: isOnTop?.(item) ? '@' : letterOf(name), item, name }
    })
    .sort((a, b) => rankOf(a.tag) - rankOf(b.tag) || (a.tag < 'A' ? 0 : compareNames(a.name, b.name)))
}

/** Loads the pronunciation of Chinese names for `groupByFirstLetter`. Returns false until loading has succeeded or failed. */
export function usePinyin(): boolean {
  const [isReady, setIsReady] = useState(isPinyinLoaded)
  useEffect(() => {
    if (isReady) return
    void pinyin
      .load()
      .then(() => {
        isPinyinLoaded = true
      })
      .catch(() => {})
      .then(() => setIsReady(true))
  }, [isReady])
  return isReady
}

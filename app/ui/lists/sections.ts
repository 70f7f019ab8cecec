import { useEffect, useState } from 'react'
import { pinyin } from '../../platform/pinyin'

export interface SectionedEntry<T> {
  /** Its letter; "@" for what stands before "A", "#" for what stands behind "Z". */
  tag: string
  item: T
}

let areReadingsHere = false
/** Names are many, their beginnings are few. */
const letters = new Map<string, string>()

function letterOf(name: string): string {
  const beginning = name.trimStart().slice(0, 2)
  const letter = letters.get(beginning) ?? pinyin.initial(beginning)
  if (areReadingsHere) letters.set(beginning, letter)
  return letter
}

const rankOf = (tag: string) => (tag === '@' ? 0 : tag === '#' ? 128 : tag.charCodeAt(0))

/** As a dictionary has them: all of one family name stand together. */
const inOrder = new Intl.Collator('zh').compare

/** Puts items under the letters of their names, and in the order of the names there. Those without a letter stay in their own. */
export function sectioned<T>(items: readonly T[], nameOf: (item: T) => string, isOnTop?: (item: T) => boolean): SectionedEntry<T>[] {
  return items
    .map((item) => {
      const name = nameOf(item)
      return { tag: isOnTop?.(item) ? '@' : letterOf(name), item, name }
    })
    .sort((one, other) => rankOf(one.tag) - rankOf(other.tag) || (one.tag < 'A' ? 0 : inOrder(one.name, other.name)))
}

/** Fetches how Chinese names are read. False until it is clear whether `sectioned` can know their letters. */
export function useLetters(): boolean {
  const [isReady, setIsReady] = useState(areReadingsHere)
  useEffect(() => {
    if (isReady) return
    void pinyin
      .load()
      .then(() => {
        areReadingsHere = true
      })
      .catch(() => {})
      .then(() => setIsReady(true))
  }, [isReady])
  return isReady
}

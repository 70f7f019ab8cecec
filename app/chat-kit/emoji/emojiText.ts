import { KitStickerConstData } from './KitStickerConstData'

const { emojiList, emojiMapList } = KitStickerConstData
const nameOf = (fileName: string) => fileName.replace('.png', '')

/** The name of the picture for each emoji tag. Both `[爱你]` and `[loveYou]` are tags of the same picture. */
export const emojiMap: ReadonlyMap<string, string> = new Map(
  emojiList
    .flatMap(({ list }) => list.map(nameOf))
    .flatMap((name) => [name, emojiMapList[name] ?? name].map((text) => [`[${text}]`, name] as const)),
)

/** The tag that stands for a picture of the panel in a message. */
export function tagOf(fileName: string): string {
  const name = nameOf(fileName)
  return `[${(navigator.language.startsWith('zh') && emojiMapList[name]) || name}]`
}

const anyTag = new RegExp(`(${[...emojiMap.keys()].join('|').replace(/[[\]]/g, '\\$&')})`)

/** Splits a text into pieces. Each known tag is a piece of its own. */
export function splitEmoji(text: string): string[] {
  return text.split(anyTag).filter(Boolean)
}

const characters = new Intl.Segmenter('zh', { granularity: 'grapheme' })

/** Removes the last emoji, or the last visible character. */
export function deleteLastCharacter(text: string): string {
  const last = splitEmoji(text).at(-1) ?? ''
  const from = emojiMap.has(last) ? 0 : (characters.segment(last).containing(last.length - 1)?.index ?? 0)
  return text.slice(0, text.length - last.length + from)
}

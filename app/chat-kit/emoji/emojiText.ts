import { KitStickerConstData } from './KitStickerConstData'

const { emojiList, emojiMapList } = KitStickerConstData
const nameOf = (fileName: string) => fileName.replace('.png', '')

/** The name of the picture for each emoji tag. Both `[爱你]` and `[loveYou]` are tags of the same picture. */
export const emojiMap: ReadonlyMap<string, string> = new Map(
  emojiList
    .flatMap(({ list }) => list.map(nameOf))
    .flatMap((name) => [name, emojiMapList[name] ?? name].map((text) => [`[${text}]`, name] as const)),
)

/** Returns the tag that stands for a picture in the text of a message, such as [爱你]. */
export function emojiTagOf(fileName: string): string {
  const name = nameOf(fileName)
  return `[${(navigator.language.startsWith('zh') && emojiMapList[name]) || name}]`
}

const tagPattern = new RegExp(`(${[...emojiMap.keys()].join('|').replace(/[[\]]/g, '\\$&')})`)

/** Splits a text into pieces. Each known tag is a piece of its own. */
export function splitEmoji(text: string): string[] {
  return text.split(tagPattern).filter(Boolean)
}

const characterSegmenter = new Intl.Segmenter('zh', { granularity: 'grapheme' })

/** Removes the last emoji, or the last visible character. */
export function deleteLastCharacter(text: string): string {
  const lastPiece = splitEmoji(text).at(-1) ?? ''
  const keptLength = emojiMap.has(lastPiece) ? 0 : (characterSegmenter.segment(lastPiece).containing(lastPiece.length - 1)?.index ?? 0)
  return text.slice(0, text.length - lastPiece.length + keptLength)
}

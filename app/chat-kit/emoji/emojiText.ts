import { KitStickerConstData } from './KitStickerConstData'

const { emojiList, emojiMapList } = KitStickerConstData
const nameOf = (fileName: string) => fileName.replace('.png', '')

/** The picture of each emoji that can stand in a text, by its tag: `[爱你]` and `[loveYou]` are the same one. */
export const emojiMap: ReadonlyMap<string, string> = new Map(
  emojiList
    .flatMap(({ list }) => list.map(nameOf))
    .flatMap((name) => [name, emojiMapList[name] ?? name].map((text) => [`[${text}]`, name] as const)),
)

/** What stands in a message for a picture of the panel. */
export function tagOf(fileName: string): string {
  const name = nameOf(fileName)
  return `[${(navigator.language.startsWith('zh') && emojiMapList[name]) || name}]`
}

const anyTag = new RegExp(`(${[...emojiMap.keys()].join('|').replace(/[[\]]/g, '\\$&')})`)

/** The text in its order, each known tag a piece of its own. */
export function splitEmoji(text: string): string[] {
  return text.split(anyTag).filter(Boolean)
}

const characters = new Intl.Segmenter('zh', { granularity: 'grapheme' })

/** Takes away the last emoji, or the last character as a reader counts them. */
export function deleteLastCharacter(text: string): string {
  const last = splitEmoji(text).at(-1) ?? ''
  const from = emojiMap.has(last) ? 0 : (characters.segment(last).containing(last.length - 1)?.index ?? 0)
  return text.slice(0, text.length - last.length + from)
}

import { type EditorConfig, type LexicalNode, type SerializedTextNode, TextNode } from 'lexical'
import { drawEmoji } from '../../emoji/Emoji'
import { emojiMap } from '../../emoji/emojiText'

// `EmojiNode` and `MentionNode` are tokens: the cursor skips them, and the delete key removes them as a whole.

/** The tag of an emoji, drawn as a picture. */
export class EmojiNode extends TextNode {
  static override getType = () => 'emoji'
  static override clone = (node: EmojiNode) => new EmojiNode(node.__text, node.__key)
  static override importJSON = ({ text }: SerializedTextNode) => createEmojiNode(text)

  override createDOM(config: EditorConfig) {
    const element = super.createDOM(config)
    drawEmoji(element, this.getTextContent())
    return element
  }
}
const createEmojiNode = (tag: string) => new EmojiNode(tag).setMode('token')

type SerializedMention = SerializedTextNode & { userID: string }

/** "@", the name of a member and the space behind it. */
export class MentionNode extends TextNode {
  readonly userID: string

  constructor(text: string, userID: string, key?: string) {
    super(text, key)
    this.userID = userID
  }

  static override getType = () => 'mention'
  static override clone = (node: MentionNode) => new MentionNode(node.__text, node.userID, node.__key)
  static override importJSON = (node: SerializedTextNode) => createMentionNode(node.text, (node as SerializedMention).userID)

  override exportJSON(): SerializedMention {
    return { ...super.exportJSON(), userID: this.userID }
  }
}
export const createMentionNode = (text: string, userID: string) => new MentionNode(text, userID).setMode('token')

/** Turns typed or pasted emoji tags into pictures. Replaces all in one step, because a text may contain hundreds. */
export function replaceEmojiTags(node: TextNode) {
  if (node.getType() !== 'text') return
  const tags = [...node.getTextContent().matchAll(/\[[^[\]]+\]/g)].filter(([tag]) => emojiMap.has(tag))
  if (!tags.length) return
  for (const part of node.splitText(...tags.flatMap(({ 0: tag, index }) => [index, index + tag.length]))) {
    const text = part.getTextContent()
    if (emojiMap.has(text)) part.replace(createEmojiNode(text))
  }
}

export const isToken = (node: LexicalNode | null): boolean => node instanceof TextNode && node.isToken()

import { type EditorConfig, type LexicalNode, type SerializedTextNode, TextNode } from 'lexical'
import { drawEmoji } from '../../emoji/Emoji'
import { emojiMap } from '../../emoji/emojiText'

// Both stand in the text as one piece: the cursor passes them, and one delete removes them whole.

/** An emoji's tag, which shows as its picture. */
export class EmojiNode extends TextNode {
  static override getType = () => 'emoji'
  static override clone = (node: EmojiNode) => new EmojiNode(node.__text, node.__key)
  static override importJSON = ({ text }: SerializedTextNode) => emojiNode(text)

  override createDOM(config: EditorConfig) {
    const element = super.createDOM(config)
    drawEmoji(element, this.getTextContent())
    return element
  }
}
const emojiNode = (tag: string) => new EmojiNode(tag).setMode('token')

type SerializedMention = SerializedTextNode & { userID: string }

/** "@" and the name of a member. */
export class MentionNode extends TextNode {
  readonly userID: string

  constructor(text: string, userID: string, key?: string) {
    super(text, key)
    this.userID = userID
  }

  static override getType = () => 'mention'
  static override clone = (node: MentionNode) => new MentionNode(node.__text, node.userID, node.__key)
  static override importJSON = (node: SerializedTextNode) => mentionNode(node.text, (node as SerializedMention).userID)

  override exportJSON(): SerializedMention {
    return { ...super.exportJSON(), userID: this.userID }
  }
}
export const mentionNode = (text: string, userID: string) => new MentionNode(text, userID).setMode('token')

/** A tag that was typed or pasted turns into its picture. */
export function drawTags(node: TextNode) {
  if (node.getType() !== 'text') return
  const text = node.getTextContent()
  for (const { 0: tag, index } of text.matchAll(/\[[^[\]]+\]/g)) {
    if (!emojiMap.has(tag)) continue
    const parts = node.splitText(index, index + tag.length)
    parts[index === 0 ? 0 : 1]!.replace(emojiNode(tag))
    return // what follows is a node of its own, and comes here by itself
  }
}

export const isWhole = (node: LexicalNode | null): boolean => node instanceof TextNode && node.isToken()

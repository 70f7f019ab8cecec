import { createEmptyHistoryState, registerHistory } from '@lexical/history'
import { registerPlainText } from '@lexical/plain-text'
import {
  $createLineBreakNode,
  $createParagraphNode,
  $createTextNode,
  $getRoot,
  $getSelection,
  $isRangeSelection,
  $setCompositionKey,
  COMMAND_PRIORITY_LOW,
  createEditor,
  type LexicalNode,
  type RangeSelection,
  SELECTION_CHANGE_COMMAND,
  SKIP_DOM_SELECTION_TAG,
  TextNode,
} from 'lexical'
import { computed, observable } from 'mobx'
import { report } from '../../../core/running/errorReports'
import { deleteLastCharacter } from '../../emoji/emojiText'
import { drawTags, EmojiNode, isWhole, MentionNode, mentionNode } from './nodes'

/** Invisible, and no text: some keyboards leave it behind. */
const nothing = /\uFEFF/g

/** About two lines. */
const longText = 46

const newEditor = () => createEditor({ namespace: 'chat', nodes: [EmojiNode, MentionNode], onError: report })
newEditor() // the first one takes long: it is made ahead of the first chat

/** The text that is being written in a chat, with its emoji and its mentions. */
export class KitInputTextFieldController {
  @observable accessor text = ''
  /** What was typed right before the cursor, back to the last emoji, mention or new line. */
  @observable accessor typed = ''
  @observable accessor isFocused = false
  /** The user is to write, and the field is not on the screen. */
  @observable accessor isAwaited = false
  readonly editor = newEditor()

  constructor() {
    this.editor.registerNodeTransform(TextNode, drawTags)
    this.editor.registerCommand(SELECTION_CHANGE_COMMAND, keepOutOfPieces, COMMAND_PRIORITY_LOW)
    this.editor.registerUpdateListener(({ editorState }) =>
      editorState.read(() => {
        this.text = textOfAll().replace(nothing, '')
        this.typed = textBeforeCursor()
      }),
    )
  }

  /** Shows the text in an element, until the answer is called. */
  attach(element: HTMLElement): () => void {
    this.editor.setEditable(false) // else a field with a text takes the focus as it appears
    this.editor.setRootElement(element)
    this.editor.setEditable(true)
    const endings = [registerPlainText(this.editor), registerHistory(this.editor, createEmptyHistoryState(), 300)]
    if (this.isAwaited) this.focus()
    return () => {
      for (const end of endings) end()
      this.editor.setRootElement(null)
      this.isFocused = false
    }
  }

  @computed get isEmpty(): boolean {
    return !this.text
  }

  @computed get isLong(): boolean {
    return this.text.length >= longText
  }

  /** The members that the text names, each once. */
  get mentionedIDs(): string[] {
    const nodes = this.editor.getEditorState().read(() => $getRoot().getAllTextNodes())
    return [...new Set(nodes.flatMap((node) => (node instanceof MentionNode ? node.userID : [])))]
  }

  /** All that is written, mentions and emoji too, to be brought back later. */
  get state(): string {
    return JSON.stringify(this.editor.getEditorState())
  }
  set state(state: string) {
    this.editor.setEditorState(this.editor.parseEditorState(state))
  }

  setText = (text: string) =>
    this.change(() => {
      const lines = text.split('\n').flatMap((line, index) => [...(index > 0 ? [$createLineBreakNode()] : []), $createTextNode(line)])
      const paragraph = $createParagraphNode().append(...lines)
      $getRoot().clear().append(paragraph)
      paragraph.selectEnd()
    })

  clear = () => this.setText('')

  /** A text that could not be sent comes back, unless the user writes something else already. */
  giveBack = (text: string) => {
    if (!this.text.trim()) this.setText(text)
  }

  /** Puts a text at the cursor; the tag of an emoji turns into its picture. */
  insert = (text: string) => this.change(() => cursor().insertNodes([$createTextNode(text)]))

  /** Names a member at the cursor, in place of what was typed for it. */
  mention = (name: string, userID: string, typed = '@') =>
    this.change(() => {
      const { anchor } = cursor()
      if (textBeforeCursor().endsWith(typed))
        (anchor.getNode() as TextNode).spliceText(anchor.offset - typed.length, typed.length, '', true)
      cursor().insertNodes([mentionNode(`@${name} `, userID)])
    })

  /** Removes what stands before the cursor: a character as the user sees it, an emoji, a mention. */
  deleteBackward = () =>
    this.change(() => {
      const selection = cursor()
      if (!selection.isCollapsed()) return selection.removeText()
      const { anchor } = selection
      const node = anchor.getNode()
      if (node instanceof TextNode && anchor.offset > 0 && !isWhole(node)) return shorten(node, anchor.offset)
      const before = nodeBefore(anchor)
      if (before instanceof TextNode && !isWhole(before)) shorten(before, before.getTextContentSize())
      else before?.remove()
    })

  focus = () => {
    this.isAwaited = !this.editor.getRootElement()
    if (this.isAwaited) return
    this.update(cursor) // an empty text has none yet, and could not be focused
    this.editor.focus()
  }
  blur = () => this.editor.blur()

  /** A word that is still being composed is written as it stands: what is typed next begins anew. */
  private change(work: () => void) {
    if (this.editor.isComposing()) endComposition()
    this.update(() => {
      $setCompositionKey(null)
      work()
    })
  }

  /** Done when it returns, so that what is read next is true. It does not bring the keyboard up. */
  private update(work: () => void) {
    const field = this.editor.getRootElement()
    const hasFocus = field === document.activeElement
    this.editor.update(work, { discrete: true, tag: hasFocus ? undefined : SKIP_DOM_SELECTION_TAG })
    // Where nobody types, the browser does not scroll to the cursor.
    if (field && !hasFocus && this.editor.read(isCursorAtEnd)) field.scrollTop = field.scrollHeight
  }
}

/** The browser would write the next word over this one, unless its text has been written anew. */
function endComposition() {
  const word = window.getSelection()?.anchorNode
  if (word instanceof Text) word.replaceData(0, word.length, word.data)
}

/** The root itself answers with what was drawn last, and nothing is drawn while the field is not on the screen. */
function textOfAll(): string {
  const paragraphs = $getRoot().getChildren()
  return paragraphs.map((paragraph) => paragraph.getTextContent()).join('\n')
}

/** Where the user has written last; the end of the text before that. */
function cursor(): RangeSelection {
  const selection = $getSelection()
  if ($isRangeSelection(selection)) return selection
  const root = $getRoot()
  if (root.isEmpty()) root.append($createParagraphNode())
  return root.selectEnd()
}

/** What ends where the cursor stands, unless that is inside a text. */
function nodeBefore(anchor: RangeSelection['anchor']): LexicalNode | null {
  if (anchor.type === 'element') return anchor.getNode().getChildAtIndex(anchor.offset - 1)
  const node = anchor.getNode()
  return isWhole(node) && anchor.offset > 0 ? node : node.getPreviousSibling()
}

function isCursorAtEnd(): boolean {
  const selection = $getSelection()
  if (!$isRangeSelection(selection)) return false
  const { anchor } = selection
  return anchor.getNode().is($getRoot().getLastDescendant()) && anchor.offset === anchor.getNode().getTextContentSize()
}

function textBeforeCursor(): string {
  const selection = $getSelection()
  if (!$isRangeSelection(selection) || selection.anchor.type !== 'text') return ''
  const { anchor } = selection
  return isWhole(anchor.getNode()) ? '' : anchor.getNode().getTextContent().slice(0, anchor.offset)
}

function shorten(node: TextNode, end: number) {
  const text = node.getTextContent().slice(0, end)
  const start = deleteLastCharacter(text).length
  node.spliceText(start, end - start, '', true)
}

/** A tap on an emoji or a mention puts the cursor beside it. */
function keepOutOfPieces() {
  const selection = $getSelection()
  if (!$isRangeSelection(selection) || !selection.isCollapsed()) return false
  const { key, offset } = selection.anchor
  const node = selection.anchor.getNode()
  const size = node.getTextContentSize()
  if (!isWhole(node) || offset === 0 || offset === size) return false
  const end = offset * 2 < size ? 0 : size
  selection.anchor.set(key, end, 'text')
  selection.focus.set(key, end, 'text')
  return false
}

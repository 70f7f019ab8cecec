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
import { createMentionNode, EmojiNode, isToken, MentionNode, replaceEmojiTags } from './nodes'

/** An invisible character that some keyboards leave in the text. */
const invisibleCharacters = /\uFEFF/g

/** Number of characters in about two lines. */
const longTextLength = 46

const createChatEditor = () => createEditor({ namespace: 'chat', nodes: [EmojiNode, MentionNode], onError: report })
createChatEditor() // the first editor takes long to create, so create it before a chat opens

/** The text field of a chat, with emoji and mentions. Also works while it is not mounted. */
export class KitInputTextFieldController {
  @observable accessor text = ''
  /** The text before the cursor, back to the last emoji, mention or line break. */
  @observable accessor textBeforeCursor = ''
  @observable accessor isFocused = false
  /** True after `focus` was called while the field was not mounted. The field then gets the focus as soon as it is mounted. */
  @observable accessor isFocusPending = false
  readonly editor = createChatEditor()

  constructor() {
    this.editor.registerNodeTransform(TextNode, replaceEmojiTags)
    this.editor.registerCommand(SELECTION_CHANGE_COMMAND, moveCursorOutOfToken, COMMAND_PRIORITY_LOW)
    this.editor.registerUpdateListener(({ editorState }) =>
      editorState.read(() => {
        this.text = getFullText().replace(invisibleCharacters, '')
        this.textBeforeCursor = getTextBeforeCursor()
      }),
    )
  }

  /** Turns an element into the text field. Returns a function that detaches it. */
  attach(element: HTMLElement): () => void {
    this.editor.setEditable(false) // otherwise a field that contains text gets the focus here
    this.editor.setRootElement(element)
    this.editor.setEditable(true)
    const cleanups = [registerPlainText(this.editor), registerHistory(this.editor, createEmptyHistoryState(), 300)]
    if (this.isFocusPending) this.focus()
    return () => {
      for (const cleanUp of cleanups) cleanUp()
      this.editor.setRootElement(null)
      this.isFocused = false
    }
  }

  @computed get isEmpty(): boolean {
    return !this.text
  }

  @computed get isLong(): boolean {
    return this.text.length >= longTextLength
  }

  /** Ids of the mentioned members, without duplicates. */
  get mentionedIDs(): string[] {
    const nodes = this.editor.getEditorState().read(() => $getRoot().getAllTextNodes())
    return [...new Set(nodes.flatMap((node) => (node instanceof MentionNode ? node.userID : [])))]
  }

  /** The text with its emoji and mentions as JSON, for drafts. */
  get state(): string {
    return JSON.stringify(this.editor.getEditorState())
  }
  set state(state: string) {
    this.editor.setEditorState(this.editor.parseEditorState(state))
    this.update(ensureSelection) // the stored state has no cursor, so typing would continue at the start
  }

  setText = (text: string) =>
    this.change(() => {
      const lines = text.split('\n').flatMap((line, index) => [...(index > 0 ? [$createLineBreakNode()] : []), $createTextNode(line)])
      const paragraph = $createParagraphNode().append(...lines)
      $getRoot().clear().append(paragraph)
      paragraph.selectEnd()
    })

  clear = () => this.setText('')

  /** Restores a text, unless the user has already written another one. */
  restoreText = (text: string) => {
    if (!this.text.trim()) this.setText(text)
  }

  /** Inserts a text at the cursor. Emoji tags become pictures. */
  insert = (text: string) => this.change(() => ensureSelection().insertNodes([$createTextNode(text)]))

  /** Inserts a mention at the cursor. It replaces `typed`, the text by which the member was found. */
  mention = (name: string, userID: string, typed = '@') =>
    this.change(() => {
      const { anchor } = ensureSelection()
      if (getTextBeforeCursor().endsWith(typed))
        (anchor.getNode() as TextNode).spliceText(anchor.offset - typed.length, typed.length, '', true)
      ensureSelection().insertNodes([createMentionNode(`@${name} `, userID)])
    })

  /** Deletes the selected text, or one visible character, emoji or mention before the cursor. */
  deleteBackward = () =>
    this.change(() => {
      const selection = ensureSelection()
      if (!selection.isCollapsed()) return selection.removeText()
      const { anchor } = selection
      const node = anchor.getNode()
      if (node instanceof TextNode && anchor.offset > 0 && !isToken(node)) return deleteCharacterBefore(node, anchor.offset)
      const previousNode = findNodeBefore(anchor)
      if (previousNode instanceof TextNode && !isToken(previousNode)) deleteCharacterBefore(previousNode, previousNode.getTextContentSize())
      else previousNode?.remove()
    })

  focus = () => {
    this.isFocusPending = !this.editor.getRootElement()
    if (this.isFocusPending) return
    this.update(ensureSelection) // creates a cursor, because an empty text has none and can't be focused
    this.editor.focus()
  }
  blur = () => this.editor.blur()

  /** Changes the text. First accepts a word that is still being composed, so that the next input starts a new word. */
  private change(work: () => void) {
    if (this.editor.isComposing()) endComposition()
    this.update(() => {
      $setCompositionKey(null)
      work()
    })
  }

  /** Updates the editor synchronously, so that `text` is correct afterwards. Does not open the keyboard. */
  private update(work: () => void) {
    const field = this.editor.getRootElement()
    const hasFocus = field === document.activeElement
    this.editor.update(work, { discrete: true, tag: hasFocus ? undefined : SKIP_DOM_SELECTION_TAG })
    // Without the focus, the browser does not scroll to the cursor.
    if (field && !hasFocus && this.editor.read(isCursorAtEnd)) field.scrollTop = field.scrollHeight
  }
}

/** Ends a composition by inserting its word as final text. Otherwise the browser would replace the word with the next one. */
function endComposition() {
  const word = window.getSelection()?.anchorNode
  if (word instanceof Text) word.replaceData(0, word.length, word.data)
}

/** Not `$getRoot().getTextContent()`, because that caches the text that was drawn last, and an unmounted field is not drawn. */
function getFullText(): string {
  const paragraphs = $getRoot().getChildren()
  return paragraphs.map((paragraph) => paragraph.getTextContent()).join('\n')
}

/** Returns the current selection. If there is none yet, puts the cursor at the end of the text. */
function ensureSelection(): RangeSelection {
  const selection = $getSelection()
  if ($isRangeSelection(selection)) return selection
  const root = $getRoot()
  if (root.isEmpty()) root.append($createParagraphNode())
  return root.selectEnd()
}

/** Returns the node that ends at the cursor, which must not be inside a text. */
function findNodeBefore(anchor: RangeSelection['anchor']): LexicalNode | null {
  if (anchor.type === 'element') return anchor.getNode().getChildAtIndex(anchor.offset - 1)
  const node = anchor.getNode()
  return isToken(node) && anchor.offset > 0 ? node : node.getPreviousSibling()
}

function isCursorAtEnd(): boolean {
  const selection = $getSelection()
  if (!$isRangeSelection(selection)) return false
  const { anchor } = selection
  return anchor.getNode().is($getRoot().getLastDescendant()) && anchor.offset === anchor.getNode().getTextContentSize()
}

function getTextBeforeCursor(): string {
  const selection = $getSelection()
  if (!$isRangeSelection(selection) || selection.anchor.type !== 'text') return ''
  const { anchor } = selection
  return isToken(anchor.getNode()) ? '' : anchor.getNode().getTextContent().slice(0, anchor.offset)
}

function deleteCharacterBefore(node: TextNode, end: number) {
  const text = node.getTextContent().slice(0, end)
  const start = deleteLastCharacter(text).length
  node.spliceText(start, end - start, '', true)
}

/** Moves the cursor out of an emoji or mention that was tapped. */
function moveCursorOutOfToken() {
  const selection = $getSelection()
  if (!$isRangeSelection(selection) || !selection.isCollapsed()) return false
  const { key, offset } = selection.anchor
  const node = selection.anchor.getNode()
  const size = node.getTextContentSize()
  if (!isToken(node) || offset === 0 || offset === size) return false
  const nearestEnd = offset * 2 < size ? 0 : size
  selection.anchor.set(key, nearestEnd, 'text')
  selection.focus.set(key, nearestEnd, 'text')
  return false
}

import { type ComponentType, createContext, type ReactNode, useContext } from 'react'
import type { Message } from '../../platform/chat'
import type { Picked } from '../../platform/pickers'
import type { StickerPanelProps } from '../emoji/StickerPanel'
import type { KitChatSeparateViewModel } from '../models/KitChatSeparateViewModel'
import type { MorePanelConfig } from './input/MorePanelConfig'

/** Callbacks and content that a page adds to its chat. All are optional. */
export interface ChatHost {
  onTapAvatar?: (userID: string) => void
  /** Opens the file of a message. Not called for downloaded zip files, which the phone opens. */
  onOpenFile?: (message: Message) => void
  /** Opens a preview that begins with the tapped picture. The default preview contains the loaded pictures of the chat. */
  onTapImage?: (msgID: string) => void
  /** Returns the content of a custom message, or null for the default. */
  customMessageBuilder?: (message: Message) => ReactNode
  /** Returns the row of a group tip, null for the default one, or false for no row. */
  groupTipsBuilder?: (message: Message) => ReactNode
  /** Returns the row of a message that is not a group tip, null for the default one, or false for no row. */
  rowBuilder?: (message: Message, content: ReactNode) => ReactNode
  /** Returns an additional entry for the menu of a message. Not called on wide screens. */
  extraTipsActionItemBuilder?: (message: Message, close: () => void) => ReactNode
  /** Returns content to show between the messages and the input. */
  inputTopBuilder?: () => ReactNode
  /** Returns a replacement for the input and its panels, or a falsy value for the default. */
  textFieldBuilder?: () => ReactNode
  /** Returns a replacement for the default sticker panel. */
  stickerPanelBuilder?: (actions: StickerPanelProps) => ReactNode
  morePanelConfig?: MorePanelConfig
  /**
   * If given, each chosen picture has a button "编辑", which crops the picture. Called for the same button on a file that is neither
   * a picture nor a video. Some phones let the user choose these files, too.
   */
  editOnTap?: (item: Picked) => void
  /** Whether the user can save selected messages as evidence. */
  showEvidenceBtn?: boolean
  /** Resolves to whether the messages were saved. */
  saveEvidenceClick?: (messages: Message[]) => Promise<boolean>
  /** Called when the user taps "评价法务" to rate the legal department. Without this callback, the button is hidden. */
  onEvaluate?: () => void
}

export interface ChatContextValue {
  model: KitChatSeparateViewModel
  host: ChatHost
  /** Draws the content of any message. Passed by context, because imports in merged messages and quotes would be circular. */
  MessageElement: ComponentType<{ message: Message }>
  /** True inside a merged message, whose messages are not part of the history of this chat. */
  isMerged?: boolean
}

export const ChatContext = createContext<ChatContextValue | null>(null)

/** The chat that a component belongs to. */
export function useChat(): ChatContextValue {
  const chat = useContext(ChatContext)
  if (!chat) throw new Error('This is shown in a chat only')
  return chat
}

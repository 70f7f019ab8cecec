import { type ComponentType, createContext, type ReactNode, useContext } from 'react'
import type { Message } from '../../platform/chat'
import type { Picked } from '../../platform/pickers'
import type { StickerPanelProps } from '../emoji/StickerPanel'
import type { KitChatSeparateViewModel } from '../models/KitChatSeparateViewModel'
import type { MorePanelConfig } from './input/MorePanelConfig'

/** What the page that opens a chat adds to it. Everything is optional. */
export interface ChatHost {
  onTapAvatar?: (userID: string) => void
  /** Opens what a file message holds. */
  onOpenFile?: (message: Message) => void
  /** Shows pictures, beginning with this one; without it, those of the chat. */
  onTapImage?: (msgID: string) => void
  /** The content of a custom message; null leaves it to the kit. */
  customMessageBuilder?: (message: Message) => ReactNode
  /** The whole line of a group tip; null leaves it to the kit. */
  groupTipsBuilder?: (message: Message) => ReactNode
  /** A message drawn otherwise, around or in place of its content; null leaves it to the kit. */
  rowBuilder?: (message: Message, content: ReactNode) => ReactNode
  /** One more entry of a message's menu. */
  extraTipsActionItemBuilder?: (message: Message, close: () => void) => ReactNode
  /** Stands between the messages and the input. */
  inputTopBuilder?: () => ReactNode
  /** Stands in place of the input, with all its panels; null leaves it to the kit. */
  textFieldBuilder?: () => ReactNode
  /** In place of the kit's own panel of stickers. */
  stickerPanelBuilder?: (actions: StickerPanelProps) => ReactNode
  morePanelConfig?: MorePanelConfig
  /** What the gallery does when one of its items is to be edited. */
  editOnTap?: (item: Picked) => void
  /** Whether chosen messages can be saved as evidence. */
  showEvidenceBtn?: boolean
  /** Answers whether they have been saved. */
  saveEvidenceClick?: (messages: Message[]) => Promise<boolean>
  /** While it is there, the user is offered to evaluate the legal department. */
  onEvaluate?: () => void
}

export interface Chat {
  model: KitChatSeparateViewModel
  host: ChatHost
  /** Draws any message; handed on because some messages hold others. */
  MessageElement: ComponentType<{ message: Message }>
  /** What is shown stands in a merged message, and not among those of the chat. */
  isMerged?: boolean
}

export const ChatContext = createContext<Chat | null>(null)

/** The chat that a component belongs to. */
export function useChat(): Chat {
  const chat = useContext(ChatContext)
  if (!chat) throw new Error('This is shown in a chat only')
  return chat
}

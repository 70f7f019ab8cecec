import type { ReactNode } from 'react'
import type { ChatHost } from '../../../chat-kit/chat/ChatContext'
import { KitChatPage } from '../../../chat-kit/chat/KitChatPage'
import { StickerPanel } from '../../../chat-kit/emoji/StickerPanel'
import { openFile } from '../files/openFile'
import type { AppChatController } from './AppChatController'

/** What every chat page of the app hands to the kit. */
export const sharedHost: ChatHost = {
  onOpenFile: (message) => void openFile(message),
  stickerPanelBuilder: (actions) => <StickerPanel {...actions} highlight="#3371cd" />,
}

interface AppChatPageProps {
  controller: AppChatController<any>
  /** Made once by the page: with another one, the whole chat is drawn anew. */
  host: ChatHost
  /** At the right of the title bar. */
  right?: ReactNode
  /** Between the title bar and the chat. */
  top?: ReactNode
}

/** A chat in the app's own frame. */
export const AppChatPage = ({ controller, ...content }: AppChatPageProps) => (
  <KitChatPage model={controller.model} barBackground="white" barColor="black" {...content} />
)

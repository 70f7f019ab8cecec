import type { ReactNode } from 'react'
import type { ChatHost } from '../../../chat-kit/chat/ChatContext'
import { KitChatPage } from '../../../chat-kit/chat/KitChatPage'
import { StickerPanel } from '../../../chat-kit/emoji/StickerPanel'
import { openMessageFile } from '../files/openMessageFile'
import type { AppChatController } from './AppChatController'

/** The app's additions to the chat kit that all chat pages share. */
export const sharedHost: ChatHost = {
  onOpenFile: (message) => void openMessageFile(message),
  stickerPanelBuilder: (actions) => <StickerPanel {...actions} highlight="#3371cd" />,
}

interface AppChatPageProps {
  controller: AppChatController<any>
  /** Must stay the same object while the page is open, otherwise the whole chat is drawn again. */
  host: ChatHost
  /** Shown at the right of the title bar. */
  right?: ReactNode
  /** Shown between the title bar and the chat. */
  top?: ReactNode
}

/** The chat kit's page in the app's colours. */
export const AppChatPage = ({ controller, ...content }: AppChatPageProps) => (
  <KitChatPage model={controller.model} barBackground="white" barColor="black" {...content} />
)

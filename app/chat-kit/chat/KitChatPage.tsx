import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect } from 'react'
import { BasePage } from '../../core/pages/BasePage'
import { useRoute } from '../../core/pages/NavigatorView'
import { navigator } from '../../core/pages/navigator'
import { isWide } from '../core/wideLayout'
import type { KitChatSeparateViewModel } from '../models/KitChatSeparateViewModel'
import { typing } from '../models/typing'
import type { ChatHost } from './ChatContext'
import { KitChat } from './KitChat'
import styles from './KitChatPage.module.css'

interface KitChatPageProps {
  /** The caller creates the model once, and not on each render. */
  model: KitChatSeparateViewModel
  /** Has to stay the same object, because a new one renders the whole chat again. */
  host: ChatHost
  title?: ReactNode
  /** Shown at the right of the title bar. */
  right?: ReactNode
  /** Shown between the title bar and the chat. */
  top?: ReactNode
  /** False for a chat beside the conversation list, which has no back arrow. */
  showBack?: boolean
  barBackground?: string
  barColor?: string
}

/** A chat with a title bar, which shows when the other side is typing. The back key first closes a panel or ends a selection. */
export const KitChatPage = observer(function KitChatPage({ model, host, title, ...pageProps }: KitChatPageProps) {
  const route = useRoute()
  useEffect(() => {
    route.onBack = () => model.stepBack() || navigator.close(route)
  }, [route, model])
  const isTyping = typing.isTyping(model.history.peer.userID)
  const { group, currentChatUserInfo: peer, conversation } = model
  const name = group?.groupInfo?.groupName || peer?.friendRemark || peer?.nickName || conversation.showName
  const isSelecting = model.multiSelectMode && !isWide
  return (
    <BasePage
      title={isTyping ? '对方正在输入中...' : (title ?? (name || 'Chat'))}
      {...pageProps}
      background="var(--surface)"
      fillsWindow={isWide}
      back={isSelecting ? <span className={styles.cancel}>取消</span> : undefined}
      onBack={isSelecting ? () => model.updateMultiSelectStatus(false) : () => navigator.close(route)}
    >
      <KitChat model={model} host={host} />
    </BasePage>
  )
})

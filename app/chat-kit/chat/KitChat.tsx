import { observer } from 'mobx-react-lite'
import { type MouseEvent, useEffect, useLayoutEffect, useMemo, useRef } from 'react'
import { throttle } from '../../core/helpers/throttle'
import { useRoute } from '../../core/pages/NavigatorView'
import { Skeleton } from '../../ui/lists/Skeleton'
import { account } from '../core/account'
import type { KitChatSeparateViewModel } from '../models/KitChatSeparateViewModel'
import { ChatContext, type ChatHost } from './ChatContext'
import { HistoryList } from './history/HistoryList'
import { InputField } from './input/InputField'
import styles from './KitChat.module.css'
import { MessageElement } from './messages/MessageElement'
import { MultiSelectPanel } from './multiSelect/MultiSelectPanel'
import { DropArea } from './sendingFiles/DropArea'

interface KitChatProps {
  /** Created once by the page, and not at each render. Another conversation needs another model. */
  model: KitChatSeparateViewModel
  host: ChatHost
}

const hideIntervalMs = 60

/** The messages of a chat and its input. Shown once the chat account is known, and opened again when the account changes. */
export const KitChat = observer(function KitChat(props: KitChatProps) {
  const userID = useRef('')
  userID.current = account.userID || userID.current
  return userID.current ? <OpenChat key={userID.current} {...props} /> : <Skeleton />
})

const OpenChat = observer(function OpenChat({ model, host }: KitChatProps) {
  const route = useRoute()
  useLayoutEffect(() => {
    model.open(route)
    return model.close
  }, [model, route])
  const shownModel = useRef(model)
  useEffect(() => {
    if (shownModel.current !== model) model.input.focus()
    shownModel.current = model
  }, [model])

  const chat = useMemo(() => ({ model, host, MessageElement }), [model, host])
  const hidePanelsOnScroll = useMemo(() => throttle(model.hideAllPanel, hideIntervalMs), [model])
  const hidePanelsOnTap = ({ target, currentTarget }: MouseEvent) => {
    const selection = getSelection()!
    const hasSelected = selection.type === 'Range' && currentTarget.contains(selection.anchorNode)
    if (!hasSelected && !(target as Element).closest('button, a, input')) model.hideAllPanel()
  }
  return (
    <ChatContext value={chat}>
      <DropArea key={model.conversationID}>
        <div className={styles.chat}>
          {/* biome-ignore lint/a11y/noStaticElementInteractions: the back key does the same */}
          {/* biome-ignore lint/a11y/useKeyWithClickEvents: the back key does the same */}
          <div className={styles.history} onTouchMove={hidePanelsOnScroll} onClick={hidePanelsOnTap}>
            <HistoryList />
          </div>
          {host.inputTopBuilder?.()}
          {model.multiSelectMode ? <MultiSelectPanel /> : <InputField />}
        </div>
      </DropArea>
    </ChatContext>
  )
})

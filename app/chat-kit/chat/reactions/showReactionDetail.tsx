import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { ClosableHeader } from '../../../ui/overlays/ClosableHeader'
import { showSheet } from '../../../ui/sheets/showSheet'
import { account } from '../../core/account'
import { chatGlobalModel } from '../../models/KitChatGlobalModel'
import { Avatar } from '../../widgets/Avatar'
import type { ChatContextValue } from '../ChatContext'
import { findChatUser } from './findChatUser'
import { ReactionEmoji } from './ReactionEmoji'
import { reactionsOf } from './reactions'
import styles from './showReactionDetail.module.css'

/** Lists who has reacted to a message, in one tab per emoji. Opens with the tab of `code`. */
export function showReactionDetail(chat: ChatContextValue, msgID: string, code: number) {
  return showSheet(
    (close) => (
      <div className={styles.sheet}>
        <ClosableHeader title="回应详情" onClose={close} />
        <KitMessageReactionDetail chat={chat} msgID={msgID} first={code} />
      </div>
    ),
    { label: '回应详情' },
  )
}

interface DetailProps {
  chat: ChatContextValue
  msgID: string
  first: number
}

const KitMessageReactionDetail = observer(function KitMessageReactionDetail({ chat, msgID, first }: DetailProps) {
  const [chosenCode, setChosenCode] = useState(first)
  const message = chatGlobalModel.messages.get(msgID)
  const reactions = message ? reactionsOf(message) : new Map<number, string[]>()
  const shownCode = reactions.has(chosenCode) ? chosenCode : [...reactions.keys()][0]
  return (
    <>
      <div className={styles.tabs} role="tablist">
        {[...reactions].map(([code, userIDs]) => (
          <button key={code} type="button" role="tab" aria-selected={code === shownCode} onClick={() => setChosenCode(code)}>
            <span>
              <ReactionEmoji code={code} />
            </span>{' '}
            {userIDs.length}
          </button>
        ))}
      </div>
      <div className={styles.people}>
        {(reactions.get(shownCode ?? 0) ?? []).map((userID) => {
          const { name, faceUrl } = findChatUser(chat.model, userID)
          return (
            <button
              key={userID}
              type="button"
              className={styles.person}
              onClick={() => userID !== account.userID && chat.host.onTapAvatar?.(userID)}
            >
              <Avatar faceUrl={faceUrl} size={40} />
              <span>{name}</span>
            </button>
          )
        })}
      </div>
    </>
  )
})

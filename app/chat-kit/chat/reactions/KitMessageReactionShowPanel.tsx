import { observer } from 'mobx-react-lite'
import type { Message } from '../../../platform/chat'
import { account } from '../../core/account'
import { LimitedWrap } from '../../widgets/LimitedWrap'
import { useChat } from '../ChatContext'
import { findChatUser } from './findChatUser'
import styles from './KitMessageReactionShowPanel.module.css'
import { ReactionEmoji } from './ReactionEmoji'
import { reactionsOf, toggleReaction } from './reactions'
import { showReactionDetail } from './showReactionDetail'

/** More emoji than users ever add. A manipulated message can contain thousands, which would slow down the whole chat. */
const maxEmoji = 50
/** More names than fit in one row. */
const maxNames = 50

/** The reactions below a message: each emoji with the names of the people who added it. */
export const KitMessageReactionShowPanel = observer(function KitMessageReactionShowPanel({ message }: { message: Message }) {
  const chat = useChat()
  return (
    <div className={styles.panel}>
      {[...reactionsOf(message)].slice(0, maxEmoji).map(([code, userIDs]) => (
        <div key={code} className={styles.reaction}>
          <button type="button" className={styles.emoji} onClick={() => void toggleReaction(message.msgID, code)}>
            <ReactionEmoji code={code} />
          </button>
          <div className={styles.names}>
            <LimitedWrap
              maxLines={1}
              spacing={8}
              overflowWidget={
                <button type="button" onClick={() => showReactionDetail(chat, message.msgID, code)}>
                  ...共{userIDs.length}人
                </button>
              }
            >
              {userIDs.slice(0, maxNames).map((userID) => (
                <button key={userID} type="button" onClick={() => userID !== account.userID && chat.host.onTapAvatar?.(userID)}>
                  {findChatUser(chat.model, userID).name}
                </button>
              ))}
            </LimitedWrap>
          </div>
        </div>
      ))}
    </div>
  )
})

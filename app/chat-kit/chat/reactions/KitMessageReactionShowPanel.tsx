import { observer } from 'mobx-react-lite'
import type { Message } from '../../../platform/chat'
import { account } from '../../core/account'
import { LimitedWrap } from '../../widgets/LimitedWrap'
import { useChat } from '../ChatContext'
import styles from './KitMessageReactionShowPanel.module.css'
import { personIn } from './personIn'
import { ReactionEmoji } from './ReactionEmoji'
import { reactionsOf, toggleReaction } from './reactions'
import { showReactionDetail } from './showReactionDetail'

/** More than anybody gives. Whoever writes a message can put thousands into it, which would hold up the whole chat. */
const mostEmoji = 50
/** More than fit into a line. */
const mostNames = 50

/** Under a message: each emoji that it was answered with, and by whom. */
export const KitMessageReactionShowPanel = observer(function KitMessageReactionShowPanel({ message }: { message: Message }) {
  const chat = useChat()
  return (
    <div className={styles.panel}>
      {[...reactionsOf(message)].slice(0, mostEmoji).map(([code, userIDs]) => (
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
              {userIDs.slice(0, mostNames).map((userID) => (
                <button key={userID} type="button" onClick={() => userID !== account.userID && chat.host.onTapAvatar?.(userID)}>
                  {personIn(chat.model, userID).name}
                </button>
              ))}
            </LimitedWrap>
          </div>
        </div>
      ))}
    </div>
  )
})

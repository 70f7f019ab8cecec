import { observer } from 'mobx-react-lite'
import FailedIcon from '~icons/ph/warning-circle-fill'
import { type Message, MessageStatus } from '../../../platform/chat'
import { TapButton } from '../../../ui/buttons/TapButton'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { Spinner } from '../../../ui/images/Spinner'
import { useChat } from '../ChatContext'
import { KitMessageReadReceipt } from '../receipts/KitMessageReadReceipt'
import styles from './DeliveryMarks.module.css'

/** The marks beside the user's own message: sending, failed, read or unread. */
export const DeliveryMarks = observer(function DeliveryMarks({ message }: { message: Message }) {
  const { model } = useChat()
  const { msgID, groupID, isPeerRead, status, imageElem, videoElem, fileElem } = message
  if (status === MessageStatus.failed) {
    const sendAgain = async () => {
      if (await showSelectDialogNew('您确定要重发这条消息么？')) await model.reSendFailMessage(msgID)
    }
    return (
      <TapButton className={styles.failed} aria-label="重发" onTap={sendAgain}>
        <FailedIcon />
      </TapButton>
    )
  }
  const hasProgress = Boolean(imageElem || videoElem || fileElem)
  return (
    <>
      {status === MessageStatus.sending && !hasProgress && (
        <span className={styles.sending}>
          <Spinner size={14} />
        </span>
      )}
      {!groupID && <span className={styles.read}>{isPeerRead ? '已读' : '未读'}</span>}
      {groupID && model.config.showGroupReadReceipt && <KitMessageReadReceipt message={message} />}
    </>
  )
})

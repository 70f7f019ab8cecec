/*
 * Renders a chat message that carries a big file as a tappable card, which hands the message to
 * `openMessageFile`. The row keeps no state: upload progress comes from `uploadPercentOf`,
 * download progress from `bigFileDownloads`, and the observer wrapper redraws the row when
 * observable values read here change.
 */
import { observer } from 'mobx-react-lite'
import type { CSSProperties } from 'react'
import { DefaultMessageRow } from '../../../chat-kit/chat/messages/DefaultMessageRow'
import { KitMessageReactionWrapper } from '../../../chat-kit/chat/reactions/KitMessageReactionWrapper'
import { uploadPercentOf } from '../../../chat-kit/models/uploadPercents'
import { calculateSize } from '../../../core/helpers/ToolsUtil'
import type { Message } from '../../../platform/chat'
import { bigFileDownloads } from '../../../services/files/DownOpenShareTools'
import { KitFileIcon } from '../../../ui/files/KitFileIcon'
import { Card } from '../cards/Card'
import styles from './BigFileRow.module.css'
import { openMessageFile } from './openMessageFile'

/** A big file, which is downloaded to the phone's download folder. Its background shows the progress of an upload or download. */
export const BigFileRow = observer(function BigFileRow({ message }: { message: Message }) {
  const { fileName = '', fileSize } = message.fileElem ?? {}
  // Null means that no upload is to be shown. A percentage of 0 still counts as an upload, hence
  // the `??` and `!== null` below. If a download runs too, the background follows the upload,
  // while the text names both.
  const uploadPercent = uploadPercentOf(message)
  // Matched by the message's ID, so a second message with the same file name shows no progress.
  const download = [...bigFileDownloads.values()].find(({ msgID }) => msgID === message.msgID)
  return (
    <DefaultMessageRow message={message}>
      <KitMessageReactionWrapper message={message}>
        <Card hasMenu className={styles.card} onTap={() => void openMessageFile(message)}>
          <span className={styles.file} style={{ '--part': `${uploadPercent ?? download?.percent ?? 0}%` } as CSSProperties}>
            <span className={styles.about}>
              <span className={styles.name}>{fileName}</span>
              <span className={styles.size}>
                {calculateSize(fileSize)}
                {uploadPercent !== null && ` · 上传中 ${uploadPercent}%`}
                {download && ` · 已下载${Math.floor(download.percent)}%`}
              </span>
            </span>
            <KitFileIcon fileName={fileName} size={44} />
          </span>
        </Card>
      </KitMessageReactionWrapper>
    </DefaultMessageRow>
  )
})

import { observer } from 'mobx-react-lite'
import type { CSSProperties } from 'react'
import type { Message } from '../../../../platform/chat'
import { showFileSize } from '../../../../platform/files/showFileSize'
import { CustomText } from '../../../../ui/files/CustomText'
import { KitFileIcon } from '../../../../ui/files/KitFileIcon'
import { Spinner } from '../../../../ui/images/Spinner'
import { fileDownloads } from '../../../models/downloads'
import { uploadPercentOf } from '../../../models/uploadPercents'
import lit from '../lit.module.css'
import styles from './FileElement.module.css'
import { useOpenFile } from './useOpenFile'

/** A file message. A tap downloads the file, and the next one opens it. The background shows the progress of a transfer. */
export const FileElement = observer(function FileElement({ message }: { message: Message }) {
  const { path, open } = useOpenFile(message)
  const uploadPercent = uploadPercentOf(message)
  const { msgID, isSelf, fileElem } = message
  const { fileName = '', fileSize } = fileElem ?? {}
  const isWaiting = fileDownloads.isWaiting(msgID)
  const percent = uploadPercent ?? (isWaiting ? fileDownloads.getMessageProgress(msgID) : 0)
  return (
    <button
      type="button"
      className={`${styles.file} ${lit.lit}`}
      data-own={isSelf || undefined}
      data-here={(path !== '' && uploadPercent === null) || undefined}
      style={{ '--part': `${percent}%` } as CSSProperties}
      onClick={() => void open()}
    >
      <span className={styles.about}>
        <span className={styles.name}>
          <CustomText text={fileName} />
        </span>
        <span className={styles.size}>
          {Number.isFinite(fileSize) && showFileSize(fileSize!)}
          {(isWaiting || uploadPercent !== null) && <Spinner size={12} />}
        </span>
      </span>
      <KitFileIcon fileName={fileName} />
    </button>
  )
})

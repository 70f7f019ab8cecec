import { observer } from 'mobx-react-lite'
import { type DragEvent, type ReactNode, useRef, useState } from 'react'
import FilesIcon from '~icons/ph/files'
import { ConversationType } from '../../../platform/chat'
import { useChat } from '../ChatContext'
import { getInputBlockReason } from '../input/getInputBlockReason'
import styles from './DropArea.module.css'
import { sendFileWithConfirmation } from './sendFileWithConfirmation'

const hasFiles = ({ dataTransfer }: DragEvent) => dataTransfer.types.includes('Files')

/** Sends files that are dropped on the chat, unless the user may not write there. */
export const DropArea = observer(function DropArea({ children }: { children: ReactNode }) {
  const { model, host } = useChat()
  const isBanned = Boolean(getInputBlockReason(model.group) || host.textFieldBuilder?.())
  const [isDropping, setIsDropping] = useState(false)
  /** Number of nested elements under the dragged files, because each element fires `dragenter` and `dragleave`. */
  const depth = useRef(0)
  const changeDepth = (step: number) => (event: DragEvent) => {
    if (!hasFiles(event)) return
    depth.current += step
    setIsDropping(depth.current > 0 && !isBanned)
  }
  const handleDragOver = (event: DragEvent) => {
    if (!hasFiles(event)) return
    event.preventDefault() // otherwise the browser opens the files
    if (isBanned) event.dataTransfer.dropEffect = 'none'
  }
  const handleDrop = (event: DragEvent) => {
    if (!hasFiles(event)) return
    event.preventDefault()
    depth.current = 0
    setIsDropping(false)
    if (isBanned) return
    sendFileWithConfirmation(model, [...event.dataTransfer.items])
  }
  const { showName, type } = model.conversation
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the panel beside the input picks files too
    <div className={styles.area} onDragEnter={changeDepth(1)} onDragLeave={changeDepth(-1)} onDragOver={handleDragOver} onDrop={handleDrop}>
      {children}
      {isDropping && (
        <div className={styles.overlay}>
          <FilesIcon />
          发送给{showName || (type === ConversationType.group ? '群聊' : '会话')}
        </div>
      )}
    </div>
  )
})

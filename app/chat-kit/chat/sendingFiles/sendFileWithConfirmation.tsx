import { ConversationType } from '../../../platform/chat'
import { files } from '../../../platform/files'
import { util } from '../../../platform/util'
import { safeName } from '../../../services/files/fileNames'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { KitFileIcon } from '../../../ui/files/KitFileIcon'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'
import { showPopupWindow } from '../../widgets/showPopupWindow'
import { sendFileMessage, sendFilesInOrder } from './mediaMessages'
import styles from './sendFileWithConfirmation.module.css'

/** A dropped file. Copied to a temporary folder only when the user opens or sends it. */
class DroppedFile {
  private pathPromise: Promise<string> | undefined

  constructor(private readonly file: File) {}

  get name() {
    return this.file.name
  }

  path = () => {
    this.pathPromise ??= this.copy()
    return this.pathPromise
  }

  private async copy() {
    const path = `${await files.tempDir()}/${util.uuidV4()}/${safeName(this.name)}`
    await files.write(path, this.file)
    return path
  }
}

const sendDropped = async (model: KitChatSeparateViewModel, file: DroppedFile) => sendFileMessage(model, await file.path(), file.name)

/** Lists the files that were dropped on a chat, and sends them if the user confirms. Folders can't be sent. */
export function sendFileWithConfirmation(model: KitChatSeparateViewModel, items: DataTransferItem[]) {
  if (items.some((item) => item.webkitGetAsEntry()?.isDirectory)) return void showSelectDialogNew('无法发送，包含文件夹')
  const droppedFiles = items.flatMap((item) => item.getAsFile() ?? []).map((file) => new DroppedFile(file))
  if (!droppedFiles.length) return
  const { showName, type } = model.conversation
  const title = `发送给${showName || (type === ConversationType.group ? '群聊' : '对方')}`
  showPopupWindow(
    (close) => (
      <>
        <div className={styles.files}>
          {droppedFiles.map((file, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: the list never changes
            <button key={index} type="button" className={styles.file} onClick={async () => files.openWithSystem(await file.path())}>
              <KitFileIcon fileName={file.name} size={44} />
              {file.name}
            </button>
          ))}
        </div>
        <div className={styles.buttons}>
          <CustomButton kind="secondary" text="取消" onTap={() => close()} />
          <CustomButton
            text="发送"
            onTap={() => {
              void sendFilesInOrder(model, droppedFiles, sendDropped)
              close()
            }}
          />
        </div>
      </>
    ),
    { title, width: 600, height: droppedFiles.length > 3 ? 500 : 300, isDarkBackground: false },
  )
}

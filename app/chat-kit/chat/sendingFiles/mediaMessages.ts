import { whileLoggedIn } from '../../../core/account/loginSignal'
import { SendBigFile } from '../../../core/events'
import { showTextToast } from '../../../core/pages/toast'
import { chat } from '../../../platform/chat'
import { files } from '../../../platform/files'
import { type Picked, pickers } from '../../../platform/pickers'
import { util } from '../../../platform/util'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'

const megabyte = 1024 ** 2
/** From this size on, files for a group are uploaded by the app instead of the chat service. */
const bigFileBytes = 100 * megabyte
const maxPictureBytes = 20 * megabyte
/** Formats that every phone can show. */
const pictureExtensions = ['jpg', 'png', 'gif']

const extensionOf = (path: string) => path.slice(path.lastIndexOf('.') + 1)

/** Shows a toast if `work` fails. Never rejects, so that one unreadable file does not keep the others from being sent. */
export async function toastOnFailure(work: () => Promise<unknown>) {
  try {
    await work()
  } catch (error) {
    console.warn('A file could not be sent', error)
    showTextToast('文件发送失败')
  }
}

/**
 * Sends the chosen items in their order, until the login ends or the chat account changes. Scrolls to the newest message only once,
 * so that the user can scroll up meanwhile.
 */
export async function sendFilesInOrder<Item>(
  model: KitChatSeparateViewModel,
  items: Item[],
  send: (model: KitChatSeparateViewModel, item: Item) => Promise<unknown>,
) {
  if (items.length) void model.showLatest()
  for (const item of items) {
    if (model.login.aborted || !model.isSameAccountOrShowError()) return
    await toastOnFailure(() => whileLoggedIn(send(model, item), model.login))
  }
}

/** Returns the path of the picture to send. Converts large pictures and other formats to JPEG if this phone can read them. */
async function convertIfNeeded(path: string): Promise<string> {
  if (pictureExtensions.includes(extensionOf(path).toLowerCase()) && (await files.size(path)) <= maxPictureBytes) return path
  const target = `${await files.tempDir()}/${util.uuidV4()}.jpeg`
  return (await pickers.compressToJpeg(path, target).catch(() => null)) ?? path
}

/** Lets the app upload a big file to a group. Returns false if the chat service has to send the file. */
function sendBigFile({ conversation: { groupID } }: KitChatSeparateViewModel, filePath: string, size: number): boolean {
  if (!groupID || size < bigFileBytes) return false
  SendBigFile.fire({ filePath, groupID })
  return true
}

export const sendImageMessage = async (model: KitChatSeparateViewModel, path: string) =>
  model.sendCreated(chat.createImage(await whileLoggedIn(convertIfNeeded(path), model.login)))

export async function sendVideoMessage(
  model: KitChatSeparateViewModel,
  { path, size, seconds = 0 }: Pick<Picked, 'path' | 'size' | 'seconds'>,
) {
  if (sendBigFile(model, path, size)) return
  if (size >= bigFileBytes) return showTextToast('发送失败,视频不能大于100MB')
  const cover = await whileLoggedIn(pickers.videoThumbnail(path, `${path}.jpeg`), model.login)
  await model.sendCreated(chat.createVideo(path, extensionOf(path), Math.floor(seconds), cover))
}

export async function sendFileMessage(model: KitChatSeparateViewModel, path: string, fileName = '') {
  const size = await whileLoggedIn(files.size(path), model.login)
  if (size === 0) return showTextToast('不能发送空文件')
  if (!sendBigFile(model, path, size)) await model.sendCreated(chat.createFile(path, fileName))
}

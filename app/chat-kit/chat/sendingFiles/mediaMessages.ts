import { whileLoggedIn } from '../../../core/account/presentLogin'
import { SendBigFile } from '../../../core/events'
import { showTextToast } from '../../../core/pages/toast'
import { chat } from '../../../platform/chat'
import { files } from '../../../platform/files'
import { type Picked, pickers } from '../../../platform/pickers'
import { util } from '../../../platform/util'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'

const megabyte = 1024 ** 2
/** From here on, a group's files go another way than through the chat service. */
const bigFile = 100 * megabyte
const biggestPicture = 20 * megabyte
/** What every phone can show. */
const pictureEndings = ['jpg', 'png', 'gif']

const endingOf = (path: string) => path.slice(path.lastIndexOf('.') + 1)

/** One that can't be read or kept costs the others nothing. */
export async function attempt(work: () => Promise<unknown>) {
  try {
    await work()
  } catch (error) {
    console.warn('A file could not be sent', error)
    showTextToast('文件发送失败')
  }
}

/** Sends what was chosen, in that order. Whoever scrolls up meanwhile stays there. */
export async function sendAll<Item>(
  model: KitChatSeparateViewModel,
  chosen: Item[],
  send: (model: KitChatSeparateViewModel, item: Item) => Promise<unknown>,
) {
  if (chosen.length) void model.showLatest()
  for (const item of chosen) await attempt(() => send(model, item))
}

/** The picture as it goes out: others become a JPEG, where this phone can read them. */
async function readyPicture(path: string): Promise<string> {
  if (pictureEndings.includes(endingOf(path).toLowerCase()) && (await files.size(path)) <= biggestPicture) return path
  const target = `${await files.tempDir()}/${util.uuidV4()}.jpeg`
  return (await pickers.compressToJpeg(path, target).catch(() => null)) ?? path
}

/** Hands a big file of a group to the app. Answers whether it was one. */
function sendBigFile({ conversation: { groupID } }: KitChatSeparateViewModel, filePath: string, size: number): boolean {
  if (!groupID || size < bigFile) return false
  SendBigFile.fire({ filePath, groupID })
  return true
}

export const sendImageMessage = async (model: KitChatSeparateViewModel, path: string) =>
  model.sendMade(chat.createImage(await whileLoggedIn(readyPicture(path), model.login)))

export async function sendVideoMessage(
  model: KitChatSeparateViewModel,
  { path, size, seconds = 0 }: Pick<Picked, 'path' | 'size' | 'seconds'>,
) {
  if (sendBigFile(model, path, size)) return
  if (size >= bigFile) return showTextToast('发送失败,视频不能大于100MB')
  const cover = await whileLoggedIn(pickers.videoThumbnail(path, `${path}.jpeg`), model.login)
  await model.sendMade(chat.createVideo(path, endingOf(path), Math.floor(seconds), cover))
}

export async function sendFileMessage(model: KitChatSeparateViewModel, path: string, fileName = '') {
  const size = await files.size(path)
  if (size === 0) return showTextToast('不能发送空文件')
  if (!sendBigFile(model, path, size)) await model.sendMade(chat.createFile(path, fileName))
}

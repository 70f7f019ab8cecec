import { StorageManager } from '../core/account/StorageManager'
import { pushNamed } from '../core/pages/navigator'
import { showTextToast } from '../core/pages/toast'
import { chat } from '../platform/chat'
import { sharedIn } from '../platform/sharedIn'

/** Files shared into the app go to a chat that the user chooses. */
export function listenToSharedItems() {
  sharedIn.onFiles((paths) => void sendToChosenChat(paths))
  void sharedIn.initialFiles().then(sendToChosenChat)
}

async function sendToChosenChat(paths: string[]) {
  if (paths.length === 0) return
  if (!StorageManager.isLoggedIn) return showTextToast('请先登录')
  const responses = await Promise.all(paths.map((path) => chat.createFile(path, path.split('/').at(-1)!)))
  const messages = responses.flatMap(({ code, data }) => (code === 0 ? data : []))
  if (messages.length < responses.length) showTextToast('文件不存在')
  if (messages.length > 0) void pushNamed('/selectChat', { args: messages, preventDuplicates: false })
}

import { StorageManager } from '../core/account/StorageManager'
import { pushNamed } from '../core/pages/navigator'
import { showTextToast } from '../core/pages/toast'
import { chat } from '../platform/chat'
import { sharedIn } from '../platform/sharedIn'

/** A file shared into the app goes to a chat that the user chooses. */
export function listenToSharedItems() {
  sharedIn.onText((text) => void send(text))
  void sharedIn.initialText().then(send)
}

async function send(text: string | null) {
  if (!text) return
  if (!StorageManager.isLoggedIn) return showTextToast('请先登陆')
  const path = await sharedIn.realPath(text)
  if (!path) return
  const message = await chat.createFile(path, path.split('/').at(-1)!)
  if (message.code === 0) void pushNamed('/selectChat', { args: message.data })
  else showTextToast('文件不存在')
}

import { useEffect, useState } from 'react'
import { showTextToast } from '../../../../core/pages/toast'
import { type Message, MessageStatus } from '../../../../platform/chat'
import { files } from '../../../../platform/files'
import { fileDownloads, firstExisting } from '../../../models/downloads'
import { useChat } from '../../ChatContext'

const findFile = ({ msgID, isSelf, fileElem }: Message) =>
  firstExisting(fileDownloads.getFileMessageLocation(msgID), fileElem?.localUrl, isSelf && fileElem?.path)

async function openFile({ status, fileElem }: Message, path: string) {
  if (status === MessageStatus.failed || (await files.size(path)) === 0) showTextToast('文件无法打开')
  else await files.openWithSystem(path, fileElem?.fileName)
}

/** `open` handles a tap on a file message. `path` is the file on this phone, or empty if there is none. */
export function useOpenFile(message: Message): { path: string; open: () => Promise<void> } {
  const { host } = useChat()
  const { msgID } = message
  const isWaiting = fileDownloads.isWaiting(msgID)
  const [path, setPath] = useState('')
  useEffect(() => {
    if (!isWaiting) void findFile(message).then(setPath)
  }, [message, isWaiting])

  async function open() {
    // Downloaded zip files are opened by the phone.
    if (host.onOpenFile && !path.toLowerCase().includes('zip')) return host.onOpenFile(message)
    const currentPath = await findFile(message)
    setPath(currentPath)
    if (currentPath) await openFile(message, currentPath)
    else if (!fileDownloads.isWaiting(msgID)) fileDownloads.addWaitingList(msgID)
    else showTextToast(fileDownloads.waitingList[0] === msgID ? '正在下载中' : '已加入待下载队列，其他文件下载中')
  }
  return { path, open }
}

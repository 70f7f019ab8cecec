import type { Message } from '../../../platform/chat'

const maxBytes = 100 * 1024 ** 2

/** Whether the app itself handles a file, not the chat service: it uploads such files to groups, and downloads all of them. */
export const isBigFile = ({ fileElem }: Pick<Message, 'fileElem'>) => (fileElem?.fileSize ?? 0) > maxBytes

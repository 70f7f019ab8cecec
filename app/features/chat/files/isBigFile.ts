import type { Message } from '../../../platform/chat'

const maxBytes = 100 * 1024 ** 2

/** Whether a file is so big that the app, not the chat service, downloads it and uploads it to groups. */
export const isBigFile = ({ fileElem }: Pick<Message, 'fileElem'>) => (fileElem?.fileSize ?? 0) > maxBytes

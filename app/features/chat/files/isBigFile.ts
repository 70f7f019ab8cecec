import type { Message } from '../../../platform/chat'

const mostBytes = 100 * 1024 ** 2

/** Too large for the chat service: the app itself sends and fetches it. */
export const isBigFile = ({ fileElem }: Pick<Message, 'fileElem'>) => (fileElem?.fileSize ?? 0) > mostBytes

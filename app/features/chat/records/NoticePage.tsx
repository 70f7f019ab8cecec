import { MessageDetailPage } from './MessageDetailPage'

export const NoticePage = () => <MessageDetailPage title="查找聊天记录" />

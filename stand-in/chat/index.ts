export { seats } from './seed/accounts'
export { type ChatService, createChatService } from './service'

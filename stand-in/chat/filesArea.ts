import { Hono } from 'hono'
import { sendFile } from '../shared/sendFile'
import type { ChatService } from './service'

/** Path under which the back end serves the files of messages. */
export const chatFilesPath = '/chat/files'

export const chatFiles = (service: ChatService) =>
  new Hono().get(`${chatFilesPath}/:uuid/:name`, (context) => {
    const file = service.fileOf(context.req.param('uuid'))
    if (!file) return context.notFound()
    context.header('Cache-Control', 'public, max-age=31536000, immutable')
    return sendFile(context, file)
  })

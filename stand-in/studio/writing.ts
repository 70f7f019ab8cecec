/*
 * Lists the writing assistants and has them write texts for a form or a single topic. Both writing
 * routes find the assistant, check the input against its rules, and charge the user before it
 * writes. `cozeText` answers with the whole text at once, while `aiText` streams it in small
 * delayed events.
 */
import { Hono } from 'hono'
import { wait } from '../../app/platform/wait'
import { requireById, validate } from '../shared/refusals'
import { bodyOf, readRecord, refuse, respond, userOf } from '../shared/responses'
import { assistantDetails, assistantRow, assistants, rulesOf, serviceOf } from './assistants'
import type { Studio } from './Studio'
import { notEnoughPointsText } from './shelf'

const [lettersAtOnce, pieceDelayMs] = [3, 45]

/** Streams a text piece by piece. As on a real network, a piece may end within a character. */
function streamText(text: string): ReadableStream<Uint8Array> {
  // A dot doesn't match a line break, so each break becomes a piece of its own: "abcd\nef" gives
  // "abc", "d", "\n", "ef". An empty text matches nothing and leaves just the end mark.
  const pieces = text.match(new RegExp(`\\n|.{1,${lettersAtOnce}}`, 'g')) ?? []
  const events = [...pieces.map((piece) => JSON.stringify(piece.replace('\n', 'replace_blank'))), '[DONE]'].map(
    (data) => `data: ${data}\n\n`,
  )
  const chunks = events.map((event) => new TextEncoder().encode(event))
  let heldBytes = new Uint8Array()
  return new ReadableStream({
    async pull(controller) {
      const nextChunk = chunks.shift()
      if (nextChunk) await wait(pieceDelayMs)
      const availableBytes = new Uint8Array([...heldBytes, ...(nextChunk ?? [])])
      // Holds back the last four bytes until the next pull. The event for "你好吗" has 19 bytes, so
      // 15 go out and the cut falls inside "吗". Once no chunk is left, the rest is flushed before
      // the stream closes.
      const endIndex = nextChunk ? availableBytes.length - 4 : availableBytes.length
      heldBytes = availableBytes.slice(endIndex)
      if (endIndex > 0) controller.enqueue(availableBytes.slice(0, endIndex))
      if (!nextChunk) controller.close()
    },
  })
}

/** The assistants that write texts for videos. */
export function writing(studio: Studio) {
  const assistantWith = (id: unknown) => requireById(assistants, id, '助手不存在')
  return new Hono()
    .post('/publicApi/humanHome/list', (context) => respond(context, assistants.map(assistantRow)))
    .post('/appapi/humanChatModel/details//:id', (context) => respond(context, assistantDetails(assistantWith(context.req.param('id')))))
    .post('/appapi/humanChatModel/cozeText', async (context) => {
      const { chatModelId, text } = await bodyOf(context)
      const assistant = assistantWith(chatModelId)
      validate({ topic: text }, rulesOf(assistant))
      const isPaid = studio.accountOf(userOf(studio.world, context)).pay(serviceOf(assistant))
      return isPaid ? respond(context, assistant.write({ topic: text })) : refuse(context, notEnoughPointsText)
    })
    .post('/appapi/humanChatModel/aiText', async (context) => {
      const { chatModelId, text } = await bodyOf(context)
      const assistant = assistantWith(chatModelId)
      const values = validate(readRecord(text), rulesOf(assistant))
      const isPaid = studio.accountOf(userOf(studio.world, context)).pay(serviceOf(assistant))
      // A lack of points is streamed as if it were the reply, so the client reads an event stream
      // in either case.
      const reply = isPaid ? assistant.write(values) : `${notEnoughPointsText}。`
      return context.body(streamText(reply), 200, { 'Content-Type': 'text/event-stream;charset=UTF-8', 'Cache-Control': 'no-store' })
    })
}

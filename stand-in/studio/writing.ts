import { Hono } from 'hono'
import { wait } from '../../app/platform/wait'
import { readJson } from '../../app/records/json'
import { answer, bodyOf, refuse, userOf } from '../shared/answers'
import { assistantDetails, assistantRow, assistants, serviceOf } from './assistants'
import type { Studio } from './Studio'
import { noPoints } from './shelf'

const [lettersAtOnce, paceMs] = [3, 45]

/** A text as it is being written. The line cuts it anywhere, also within a character. */
function written(text: string): ReadableStream<Uint8Array> {
  const pieces = text.match(new RegExp(`\\n|.{1,${lettersAtOnce}}`, 'g')) ?? []
  const events = [...pieces.map((piece) => JSON.stringify(piece.replace('\n', 'replace_blank'))), '[DONE]'].map(
    (data) => `data: ${data}\n\n`,
  )
  const bytes = events.map((event) => new TextEncoder().encode(event))
  let held = new Uint8Array()
  return new ReadableStream({
    async pull(controller) {
      const next = bytes.shift()
      if (next) await wait(paceMs)
      const whole = new Uint8Array([...held, ...(next ?? [])])
      const cut = next ? whole.length - 4 : whole.length
      held = whole.slice(cut)
      if (cut > 0) controller.enqueue(whole.slice(0, cut))
      if (!next) controller.close()
    },
  })
}

/** The assistants that write texts for videos. */
export function writing(studio: Studio) {
  const assistantWith = (id: unknown) => assistants.find((assistant) => String(assistant.id) === String(id))
  return new Hono()
    .post('/publicApi/humanHome/list', (context) => answer(context, assistants.map(assistantRow)))
    .post('/appapi/humanChatModel/details//:id', (context) => {
      const assistant = assistantWith(context.req.param('id'))
      return assistant ? answer(context, assistantDetails(assistant)) : refuse(context, '助手不存在')
    })
    .post('/appapi/humanChatModel/cozeText', async (context) => {
      const { chatModelId, text } = await bodyOf(context)
      const assistant = assistantWith(chatModelId)
      if (!assistant) return refuse(context, '助手不存在')
      if (!text) return refuse(context, `请输入${assistant.formList[0]!.name}`)
      const isPaid = studio.accountOf(userOf(studio.world, context)).pay(serviceOf(assistant))
      return isPaid ? answer(context, assistant.write({ topic: text })) : refuse(context, noPoints)
    })
    .post('/appapi/humanChatModel/aiText', async (context) => {
      const { chatModelId, text } = await bodyOf(context)
      const assistant = assistantWith(chatModelId)
      if (!assistant) return refuse(context, '助手不存在')
      const isPaid = studio.accountOf(userOf(studio.world, context)).pay(serviceOf(assistant))
      const told = isPaid ? assistant.write(readJson(text) as Record<string, string | null>) : `${noPoints}。`
      return context.body(written(told), 200, { 'Content-Type': 'text/event-stream;charset=UTF-8', 'Cache-Control': 'no-store' })
    })
}

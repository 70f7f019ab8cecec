/*
 * Serves the routes with which users record, list, rename and delete their cloned voices. Adding
 * checks the form, the service and the recording, then takes payment, and only then stores the
 * voice through the studio. The list, edit and delete routes work on the same `studio.voices`,
 * with the user of the request deciding which voices they reach.
 */
import { Hono } from 'hono'
import { bodyOf, refuse, respond, userOf } from '../shared/responses'
import type { Studio } from './Studio'
import { serviceWith } from './services'
import { createWorksPager, notEnoughPointsText, requireOwnWork, sexRule, storagePathPattern } from './shelf'
import { readSound } from './video/readSound'

const rules = { voiceName: '请输入音色名称', sex: sexRule }

/** Texts to read aloud for a new voice, in turn. */
const texts = [
  '春天的风吹过江面，阳光洒在每一个早起赶路的人身上。今天也要带着微笑，认真做好手里的每一件小事。',
  '一份好的合同，不是为了打官司，而是为了不打官司。把话说在前面，合作才能走得更远。',
  '周末的早晨，街角的咖啡店刚刚开门。窗边的位置留给了老朋友，聊起这些年走过的路，大家越说越开心。',
]

export function voices(studio: Studio) {
  // Shared by all requests to this instance, not kept per user. With three texts, the fourth
  // request computes 3 % 3 = 0 and gets the first text again.
  let textCount = 0
  return new Hono()
    .post('/appapi/voice/getVoiceText', (context) => respond(context, texts[textCount++ % texts.length]))
    .post('/appapi/voice/list', async (context) => {
      const createPage = createWorksPager(studio.voices, ({ service }) => service, userOf(studio.world, context), await bodyOf(context))
      const voicesPage = createPage(({ service, source, name, ...voice }) => ({
        ...voice,
        voiceName: name,
        platformServiceId: service.id,
        platformServiceName: service.name,
        voiceSourceUrl: source,
      }))
      return respond(context, voicesPage)
    })
    .post('/appapi/voice/add', async (context) => {
      const form = await bodyOf(context, { ...rules, voiceSourceUrl: ['请上传音频', storagePathPattern] })
      const { platformServiceId, sex, voiceName: name, description = '', voiceSourceUrl } = form
      const user = userOf(studio.world, context)
      const service = serviceWith(platformServiceId)
      if (service?.type !== 3) return refuse(context, '请选择克隆服务')
      const source = studio.storedAddress(voiceSourceUrl)
      // Comes before the payment, so a recording that can't be read or holds no samples costs the
      // user nothing.
      if (!readSound(await studio.read(source))?.samples.length) return refuse(context, '音频无法识别，请重新上传')
      if (!studio.accountOf(user).pay(service, `克隆音色：${name}`)) return refuse(context, notEnoughPointsText)
      studio.addVoice({ userId: user.userId, service, name, description, sex, source })
      return respond(context)
    })
    .post('/appapi/voice/edit', async (context) => {
      const { id, voiceName: name, sex } = await bodyOf(context, rules)
      Object.assign(requireOwnWork(studio.voices, userOf(studio.world, context), id), { name, sex })
      return respond(context)
    })
    .post('/appapi/voice/del//:id', (context) => {
      const voice = requireOwnWork(studio.voices, userOf(studio.world, context), context.req.param('id'))
      // Compares objects, not ids, so `requireOwnWork` must return the very element of the list.
      // The list is replaced, so an array taken earlier still holds the voice.
      studio.voices = studio.voices.filter((other) => other !== voice)
      return respond(context)
    })
}

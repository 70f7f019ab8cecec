/*
 * Lets users create videos from their digital humans, and list, rename, delete and fetch them.
 * Creating checks the whole form, then takes the points and finally adds the video, whose file is
 * produced while the client already has its answer. Clients learn the outcome from the list, where
 * the state is worked out anew for each row. Deleting replaces the array in `studio.videos`, so it
 * must be read from the studio each time and not kept.
 */
import { Hono } from 'hono'
import { validate } from '../shared/refusals'
import { bodyOf, refuse, respond, userOf } from '../shared/responses'
import { sendFile } from '../shared/sendFile'
import { type Studio, type Video, videoStateOf } from './Studio'
import { serviceWith, videoServiceOf } from './services'
import { createWorksPager, notEnoughPointsText, requireOwnWork, storagePathPattern } from './shelf'

const rules = { name: '请输入视频标题' }

/** Characters read aloud per second, and the limits for the duration of a video from a text, in seconds. */
const [lettersPerSecond, minSeconds, maxSeconds] = [4, 3, 60]

export function videos(studio: Studio) {
  const { world } = studio

  // The address is filled in only for state 2 and the failure text only for state 3, so clients
  // get an empty string in the other states.
  const toRow = (video: Video) => {
    const { id, name, createTime, userId, figure, failure } = video
    const mergeStatus = videoStateOf(video)
    return {
      id,
      name,
      createTime,
      userId,
      mergeStatus,
      mergeMessage: mergeStatus === 3 ? failure : '',
      platformServiceName: figure.service.name,
      videoCover: figure.cover,
      videoUrl: mergeStatus === 2 ? studio.address(`video-${id}.mp4`) : '',
    }
  }

  return new Hono()
    .post('/appapi/video/list', async (context) => {
      const createPage = createWorksPager(studio.videos, ({ figure }) => figure.service, userOf(world, context), await bodyOf(context))
      return respond(context, createPage(toRow))
    })
    .post('/appapi/video/getPriceInfo/:id', (context) => {
      const service = serviceWith(context.req.param('id'))
      if (!service) return refuse(context, '服务不存在')
      const { uses, points } = studio.accountOf(userOf(world, context))
      // The price depends on the service behind the digital human, not on the length of the video.
      const { price } = videoServiceOf(service)
      return respond(context, { platformServiceUsableCount: uses[2], unitName: '次', unitNum: 1, unitPrice: price, userPoints: points })
    })
    .post('/appapi/video/add', async (context) => {
      const form = await bodyOf(context, rules)
      const { figureId, name, audioUrl, voiceModelId, text } = form
      const user = userOf(world, context)
      const figure = requireOwnWork(studio.figures, user, figureId, '请选择形象')
      const isFromText = form.voiceType === 1
      validate(form, isFromText ? { text: '请输入文案' } : { audioUrl: ['请上传音频', storagePathPattern] })
      // Voices without an owner are open to everyone, others only to their owner.
      const voice = studio.voices.find(({ id, userId }) => id === voiceModelId && (userId === null || userId === user.userId))
      if (isFromText && !voice) return refuse(context, '请选择音色')
      // Payment comes after all checks, so a refused form costs nothing. A successful payment
      // returns the function that reverses it.
      const refund = studio.accountOf(user).pay(videoServiceOf(figure.service), `创作视频：${name}`)
      if (!refund) return refuse(context, notEnoughPointsText)
      // Texts are timed at four characters per second within the limits: 100 characters give 25
      // seconds, 8 give 3 instead of 2, and 400 give 60 instead of 100. Uploaded audio gets no
      // fixed time.
      const video = studio.addVideo({
        userId: user.userId,
        name,
        figure,
        sound: isFromText ? voice!.source : studio.storedAddress(audioUrl),
        seconds: isFromText ? Math.min(maxSeconds, Math.max(minSeconds, text.length / lettersPerSecond)) : undefined,
      })
      // Not awaited, so the response doesn't wait for the file. If no file results, the reason is
      // stored for the list and the points are returned.
      void video.getFile().then((file) => {
        if (file) return
        video.failure = '音频无法识别，请更换后重试'
        refund('视频合成失败，退回点数')
      })
      return respond(context, null, { msg: '提交成功，视频合成中' })
    })
    .put('/appapi/video/reName', async (context) => {
      const { id, name } = await bodyOf(context, rules)
      // The new name is kept only because the returned work is the stored object itself, not a
      // copy.
      requireOwnWork(studio.videos, userOf(world, context), id).name = name
      return respond(context)
    })
    .post('/appapi/video/delete//:id', (context) => {
      const video = requireOwnWork(studio.videos, userOf(world, context), context.req.param('id'))
      studio.videos = studio.videos.filter((other) => other !== video)
      return respond(context)
    })
    .get('/publicApi/studioFiles/:name{video-\\d+.mp4}', async (context) => {
      // The route admits only names with digits, so there is always a match: video-12.mp4 gives 12
      // as text, hence the comparison of strings.
      const [id] = /\d+/.exec(context.req.param('name'))!
      // This waits until the file is finished. A deleted video or a failed one without a file ends
      // in a 404 response.
      const file = await studio.videos.find((video) => String(video.id) === id)?.getFile()
      return file ? sendFile(context, file) : context.notFound()
    })
}

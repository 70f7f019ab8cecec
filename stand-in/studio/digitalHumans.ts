/*
 * Lets users list, create, rename and delete their digital humans. Creating one checks the form,
 * the service and the uploaded video, then takes the payment and adds the figure to the studio's
 * shared list. Editing and deleting first go through requireOwnWork, which yields the entry of
 * that list.
 */
import { Hono } from 'hono'
import { bodyOf, refuse, respond, userOf } from '../shared/responses'
import type { Studio } from './Studio'
import { serviceWith } from './services'
import { createWorksPager, notEnoughPointsText, requireOwnWork, sexRule, storagePathPattern } from './shelf'
import { readTrack } from './video/readTrack'

const rules = { name: '请输入数字人分身名称', sex: sexRule }

export const digitalHumans = (studio: Studio) =>
  new Hono()
    .post('/appapi/figure/list', async (context) => {
      const createPage = createWorksPager(studio.figures, ({ service }) => service, userOf(studio.world, context), await bodyOf(context))
      // The app gets flat fields, so the nested service is reduced to its id and name.
      const figuresPage = createPage(({ service, source, cover, ...figure }) => ({
        ...figure,
        platformServiceId: service.id,
        platformServiceName: service.name,
        videoCover: cover,
        videoSourceUrl: source,
      }))
      return respond(context, figuresPage)
    })
    .post('/appapi/figure/add', async (context) => {
      const { platformServiceId, sex, name, videoSourceUrl } = await bodyOf(context, {
        ...rules,
        videoSourceUrl: ['请上传视频', storagePathPattern],
      })
      const user = userOf(studio.world, context)
      const service = serviceWith(platformServiceId)
      // An unknown service id fails here too, since its type is undefined.
      if (service?.type !== 1) return refuse(context, '请选择克隆服务')
      const source = studio.storedAddress(videoSourceUrl)
      // The file must have a video track with at least one sample. This comes before the payment,
      // because pay deducts at once and its refund function isn't kept.
      if (!readTrack(await studio.read(source), 'vide')?.samples.length) return refuse(context, '视频无法识别，请上传mp4或mov文件')
      if (!studio.accountOf(user).pay(service, `克隆形象：${name}`)) return refuse(context, notEnoughPointsText)
      studio.addFigure({ userId: user.userId, service, name, sex, source, cover: '' })
      return respond(context)
    })
    .post('/appapi/figure/edit', async (context) => {
      const { id, name, sex } = await bodyOf(context, rules)
      // Changes the entry in place, so videos made with this figure see the new name too.
      Object.assign(requireOwnWork(studio.figures, userOf(studio.world, context), id), { name, sex })
      return respond(context)
    })
    .post('/appapi/figure/del//:id', (context) => {
      const figure = requireOwnWork(studio.figures, userOf(studio.world, context), context.req.param('id'))
      // Compares by identity and replaces the list instead of changing it. Code that needs the
      // current list must read studio.figures again. Videos keep their own reference to the
      // deleted figure.
      studio.figures = studio.figures.filter((other) => other !== figure)
      return respond(context)
    })

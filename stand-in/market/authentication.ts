import { Hono } from 'hono'
import { util } from '../../app/platform/util'
import { cityCodes } from '../shared/areaTree'
import { isFile } from '../shared/refusals'
import { bodyOf, refuse, respond, userOf } from '../shared/responses'
import { reviewMs, runLater } from '../shared/times'
import type { Market } from './Market'

/** Verification of users' identity, and of lawyers' licences. */
export function authenticationPaths(market: Market) {
  const { world, members } = market
  /** User ids by the `orderNo` of their face verification. */
  const userIdsByOrderNo = new Map<string, string>()
  const licencePaths = new Set<string>()

  return new Hono()
    .post('/appapi/realname/genFaceAuthParam', async (context) => {
      await bodyOf(context, { name: '请输入姓名', idcard: ['身份证号格式不正确', /^\d{17}[\dXx]$/] })
      const { userId } = userOf(world, context)
      const orderNo = util.uuidV4().replaceAll('-', '')
      userIdsByOrderNo.set(orderNo, userId)
      return respond(context, {
        orderNo,
        userId,
        faceId: `face-${orderNo}`,
        nonce: orderNo.slice(0, 32),
        sign: 'stand-in',
        appId: 'stand-in',
      })
    })
    .post('/appapi/realname/getFaceAuthRes/:orderNo', (context) => {
      const user = userOf(world, context)
      if (userIdsByOrderNo.get(context.req.param('orderNo')) !== user.userId) return refuse(context, '认证已失效，请重新认证')
      user.isRealname = true
      return respond(context)
    })
    .post('/appapi/common/ocrLawlicense', async (context) => {
      const { file } = await bodyOf(context, { file: ['请上传执业证照片', isFile] })
      const { nickname } = userOf(world, context)
      // The photo's file size determines the data, so that different photos give different licences.
      const { lawOffice } = members[file.size % members.length]!
      const resource = `licences/${util.uuidV4()}.png`
      licencePaths.add(resource)
      return respond(context, {
        nickname,
        sex: '0',
        certificateNumber: `13101${String(200_000_000_000 + file.size)}`,
        lawOffice,
        idCard: '',
        resource,
      })
    })
    .post('/appapi/user/submitAuditAttorney', async (context) => {
      const form = await bodyOf(context, {
        resource: ['未识别到执业证，请重新上传', (resource) => licencePaths.has(resource)],
        certificateNumber: ['执业证号应为17位数字', /^\d{17}$/],
        cityCode: ['所选城市无效', cityCodes],
      })
      const user = userOf(world, context)
      user.autherizedStatus = '1'
      runLater(reviewMs, () => {
        Object.assign(user, { autherizedStatus: '2', autherizedUserType: '2', userType: '2' })
        const { lawOffice, certificateNumber, seniority } = form
        Object.assign(market.memberOf(user), { lawOffice, certificateNumber, seniority: Number(seniority) || 0 })
        world.pushes.send(user, { title: '律师认证已通过', content: '您现在可以在律师协作中接单了', payload: { type: 'notice' } })
      })
      return respond(context, null, { msg: '提交成功，请等待审核' })
    })
}

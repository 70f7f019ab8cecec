import { Hono } from 'hono'
import { util } from '../../app/platform/util'
import { answer, bodyOf, refuse, userOf } from '../shared/answers'
import { decidesAfterMs, later } from '../shared/times'
import type { Market } from './Market'

/** Who somebody is, and that they are a lawyer. */
export function authenticationPaths(market: Market) {
  const { world, members } = market
  /** Face checks by their number, with whom they are about. */
  const checks = new Map<string, string>()
  const licences = new Set<string>()

  return new Hono()
    .post('/appapi/realname/genFaceAuthParam', async (context) => {
      const { name, idcard } = await bodyOf(context)
      if (!name) return refuse(context, '请输入姓名')
      if (!/^\d{17}[\dXx]$/.test(idcard)) return refuse(context, '身份证号格式不正确')
      const { userId } = userOf(world, context)
      const orderNo = util.uuidV4().replaceAll('-', '')
      checks.set(orderNo, userId)
      return answer(context, {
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
      if (checks.get(context.req.param('orderNo')) !== user.userId) return refuse(context, '认证已失效，请重新认证')
      user.isRealname = true
      return answer(context)
    })
    .post('/appapi/common/ocrLawlicense', async (context) => {
      const file = (await context.req.formData()).get('file')
      if (!(file instanceof File) || file.size === 0) return refuse(context, '请上传执业证照片')
      const { nickname } = userOf(world, context)
      // Another photo is another licence, with another number.
      const { lawOffice } = members[file.size % members.length]!
      const resource = `licences/${util.uuidV4()}.png`
      licences.add(resource)
      return answer(context, {
        nickname,
        sex: '0',
        certificateNumber: `13101${String(200_000_000_000 + file.size)}`,
        lawOffice,
        idCard: '',
        resource,
      })
    })
    .post('/appapi/user/submitAuditAttorney', async (context) => {
      const form = await context.req.formData()
      const user = userOf(world, context)
      if (!licences.has(String(form.get('resource')))) return refuse(context, '未识别到执业证，请重新上传')
      if (!/^\d{17}$/.test(String(form.get('certificateNumber')))) return refuse(context, '执业证号应为17位数字')
      if (!form.get('cityCode')) return refuse(context, '所选城市无效')
      user.autherizedStatus = '1'
      later(decidesAfterMs, () => {
        Object.assign(user, { autherizedStatus: '2', autherizedUserType: '2', userType: '2' })
        const { lawOffice, certificateNumber, seniority } = Object.fromEntries(form) as Record<string, string>
        Object.assign(market.memberOf(user), { lawOffice, certificateNumber, seniority: Number(seniority) || 0 })
        world.pushes.send(user, { title: '律师认证已通过', content: '您现在可以在律师协作中接单了', payload: { type: 'notice' } })
      })
      return answer(context, null, { msg: '提交成功，请等待审核' })
    })
}

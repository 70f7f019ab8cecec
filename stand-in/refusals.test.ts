/*
 * Checks that the back end refuses what a user may not see or send, and that refused forms leave
 * the stored lists unchanged. Tables of cases drive two of the tests: `openBackEnd` opens a back
 * end for a user's nickname, and a refusal arrives as a rejected promise with a Chinese message.
 * The remaining tests cover customers of users without a rank, files named by foreign addresses,
 * and repeated request ids.
 */
import { Hono } from 'hono'
import { expect, test, vi } from 'vitest'
import { evidenceTypes } from '../app/records/evidence'
import type { Evidence } from './legalWork/evidence/EvidenceLibrary'
import { evidenceFileOf } from './legalWork/evidence/evidenceFiles'
import { handleRequestsOnce } from './shared/handleRequestsOnce'
import { respond } from './shared/responses'
import { openBackEnd } from './testBackEnd'

/**
 * The form is spread last, so a case can override the paging fields.
 */
const toJson = (form: object) => JSON.stringify({ pageNum: 1, pageSize: 200, ...form })

// Each row names the user with access, the one without, the path and, if the request has a body,
// its form.
test.each([
  ['周志强', '陈雨晴', '/appapi/agentClient_details?id=5002'],
  ['苏文清', '陈雨晴', '/appapi/agentClient_details?id=5087'], // the lawyer is to visit this customer
  ['陈雨晴', '周志强', '/appapi/outboundApply/details?id=8019'],
  ['陈雨晴', '周志强', '/appapi/groupNotepad/list', { groupId: 'g2001' }],
  ['陈雨晴', '周志强', '/appapi/groupNotepad/update', { id: 6024, content: '已寄出' }],
  ['陈雨晴', '周志强', '/appapi/evidence/base/getEvidenceList?conversionId=g2001&categoryId=30001'],
  ['陈雨晴', '周志强', '/appapi/serviceLog/details/3101', {}],
  ['陈雨晴', '周志强', '/appapi/mallUser/order/S2026100200'],
  ['陈雨晴', '周志强', '/appapi/promotionClue/follow', { id: '70001' }],
  ['陈雨晴', '周志强', '/appapi/agentClientPublic/list', {}],
  ['何晓敏', '陈雨晴', '/appapi/imChatGroup/createGroup', { isAVChatRoom: 1, groupType: '1', groupName: '答疑' }],
  ['苏文清', '陈雨晴', '/appapi/legalStatistics/managementData'],
  ['周志强', '何晓敏', '/appapi/merchantsData/legalData'],
])('%s has access, and %s does not: %s', async (owner, otherUser, path, form?: object) => {
  // An empty form `{}` still gives a body with the paging fields, while a row without a form
  // passes undefined.
  const body = form && toJson(form)
  // The owner's request must succeed afterwards. Otherwise a mistyped path or a missing record
  // could pass for a refusal.
  await expect(openBackEnd(otherUser).request(path, body)).rejects.toThrow(/不存在|已删除|没有权限/)
  await openBackEnd(owner).request(path, body)
})

test('salespeople cannot see customers of users who do not sell', async () => {
  const { world, request } = openBackEnd('陈雨晴')
  const { customers, team } = world.people
  // A lawyer's rank is -1, which is below the seller's 0, so a plain comparison of ranks would
  // make the lawyer a subordinate of the seller.
  customers.find(({ id }) => id === 5002)!.ownerId = team.lawyer.userId
  await expect(request('/appapi/agentClient_details?id=5002')).rejects.toThrow('客户不存在')
})

/**
 * Each case below spoils a single field of this form, so the expected message can be traced to
 * that field.
 */
const customer = {
  name: '钱小满',
  mobile: '13712345678',
  userType: '个人',
  clientType: '自拓客户',
  intentionLevel: 'A',
  userIssue: '房东不退押金',
}
/**
 * Customer 5001 is replaced by 5002 in one case: that customer exists but is out of this user's
 * reach, and the answer is the same as for an unknown one.
 */
const visit = {
  scId: '5001',
  startTime: '2025-03-05 09:00:00',
  intentionLevel: 'A',
  bidPeice: '3000',
  cityCode: '9001',
  address: '人民路1号',
  remark: '当面谈',
  files: [],
}
const [addCustomer, addVisit] = ['/appapi/agentClient/add', '/appapi/outboundApply/add']

// The fourth value is the user who sends the request. Rows without it use the default, 陈雨晴.
test.each([
  [addCustomer, toJson({ ...customer, mobile: '12' }), '手机号格式不正确'],
  [addCustomer, toJson({ ...customer, name: '  ' }), '请输入客户姓名'],
  [addCustomer, toJson({ ...customer, intentionLevel: 'Z' }), '请选择意向级别'],
  [addCustomer, '{"name":', '请求格式有误'],
  [addVisit, toJson({ ...visit, bidPeice: '-5' }), '请输入正确的金额'],
  [addVisit, toJson({ ...visit, scId: '5002' }), '客户不存在'],
  ['/appapi/common/submitAppComplain', new FormData(), '请填写举报内容'],
  ['/appapi/goodsVip/giveGoodsList', '{}', '套餐不存在'],
  ['/appapi/warzone/getDaysDataGather', undefined, '日期格式不正确', '林建国'],
])('%s refuses invalid values with $2, and stores nothing', async (path, body, whyNot, name = '陈雨晴') => {
  const { request } = openBackEnd(name)
  // Reads customers and visits as the same user before and after the refused request, so that a
  // record stored despite the error shows up as a difference.
  const readStored = () =>
    Promise.all(['/appapi/agentClient/list', '/appapi/outboundApply/list'].map((list) => request(list, toJson({ statusAs: '0,1,2,3' }))))
  const storedBefore = await readStored()
  await expect(request(path, body)).rejects.toThrow(whyNot)
  expect(await readStored()).toEqual(storedBefore)
})

test('an archive of evidence contains no files from other servers', async () => {
  // The spy has to be in place before the file is created. The address ends in `.pdf`, yet the
  // result must be a text file, made without any request.
  const fetchSpy = vi.spyOn(window, 'fetch')
  const item = { evidenceType: evidenceTypes.file, evidenceContent: 'http://10.0.0.1/a.pdf', evidenceFileName: '合同' } as Evidence
  expect((await evidenceFileOf(openBackEnd('苏文清').world, item)).name).toBe('合同.txt')
  expect(fetchSpy).not.toHaveBeenCalled()
})

test('a request that crashed can be retried with the same id, and a successful one is not repeated', async () => {
  // Hono logs an uncaught error with `console.error` and answers 500, so the deliberate crash
  // would clutter the test's output.
  vi.spyOn(console, 'error').mockReturnValue()
  let attempts = 0
  const backEnd = new Hono().use(handleRequestsOnce()).post('/', (context) => {
    // Counts the runs of the handler. The first crashes, the second returns 2, and the third
    // request must get 2 again, since another run would return 3.
    attempts++
    if (attempts === 1) throw new Error('crash')
    return respond(context, attempts)
  })
  const sendRequest = () => backEnd.request('/?requestId=1', { method: 'POST' })
  expect((await sendRequest()).status).toBe(500)
  expect(await (await sendRequest()).json()).toMatchObject({ code: 200, data: 2 })
  expect(await (await sendRequest()).json()).toMatchObject({ code: 200, data: 2 })
})

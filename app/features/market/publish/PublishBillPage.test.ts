import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, openPage, refuseOnce, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { navigator, pop, pushNamed } from '../../../core/pages/navigator'

const path = '/appapi/lawMarketOrder/add'
const field = (hint: string) => page.getByPlaceholder(hint)

const emptyParams = {
  lawMarketTopBizKindId: 1,
  lawMarketBizKindId: null,
  username: '',
  bizKindName: '',
  contactsMobile: '',
  caseDetails: '',
  provinceCode: null,
  cityCode: null,
  areaCode: '',
  address: '',
  budgetAmount: '',
  availableDataIds: [],
  availableDataIdName: '',
  specialRequirementIds: [],
  specialRequirementName: '',
  subjectAmount: '',
  caseSourceAmount: '',
}

test.each([
  [1, ['协作地域', '协作类型', '预算金额']],
  [2, ['查档地域', '查档类型', '现有资料', '特殊要求', '预算金额']],
  [7, ['律师地域', '案件类型', '标的额', '案源费']],
])('the form for an order of type %i shows only the fields of that type, and sends all others as empty', async (id, rows) => {
  await openApp('/publishBill', { args: { type: { id, code: 'agency' } } })
  for (const row of rows) await expect.element(page.getByText(row).first()).toBeVisible()
  answerInstead({ path, body: envelope(null, 500, '请选择地域') })
  await button('发布').click()
  await expect.poll(() => sentTo(path)).toEqual([{ ...emptyParams, lawMarketTopBizKindId: id }])
  await expect.poll(shownToasts).toEqual(['请选择地域'])
  await expect.element(field(`请选择${rows[0]}`)).toBeInvalid()
})

test('a field that the back end has rejected stays marked until it is changed, even if other fields are empty', async () => {
  await openApp('/publishBill', { args: { type: { id: 2, code: 'archive' } } })
  const mobile = field('请填写手机号')
  await mobile.fill('138')
  refuseOnce(path, '手机号格式不正确')
  await button('发布').click()
  await expect.element(mobile).toBeInvalid()
  await mobile.fill('13800000003')
  await expect.element(mobile).toBeValid()
})

test('a form that is changed while it is being sent can be sent again, and keeps its changes', async () => {
  const openForm = () => openPage('/publishBill', { type: { id: 1, code: 'agency' } })
  const name = field('请填写联系人')
  await openApp('/collaboratingCentre')
  await openForm()
  await name.fill('林建国')
  const respond = answerLater({ path, body: envelope(null), times: 1 })
  await button('发布').click()
  await expect.poll(() => sentTo(path)).toHaveLength(1)
  pop()
  await openForm()
  await expect.element(name).toHaveValue('林建国')
  await name.fill('周志强')
  refuseOnce(path, '请选择地域')
  await button('发布').click()
  await expect.poll(shownToasts).toEqual(['请选择地域'])
  expect(sentTo(path).map(({ username }) => username)).toEqual(['林建国', '周志强'])
  await respond()
  await expect.poll(shownToasts).toContain('发布成功')
  await expect.element(name).toHaveValue('周志强')
  pop()
  await openForm()
  await expect.element(name).toHaveValue('周志强')
})

test('an order appears in the list even if its form was closed before the response', async () => {
  const listPath = '/appapi/lawMarketOrder/list'
  await openApp('/collaboratingCentre')
  void pushNamed('/publishBill', { args: { type: { id: 1, code: 'agency' } } })
  const respond = answerLater({ path, body: envelope(null), times: 1 })
  await field('请填写联系人').fill('林建国')
  await button('发布').click()
  await expect.poll(() => sentTo(path)).toHaveLength(1)
  pop()
  answerInstead({ path: listPath, body: envelope({ records: [{ id: 9000, caseDetails: '刚刚发布的订单' }], hasNext: false }) })
  await respond()
  await expect.element(page.getByText('刚刚发布的订单')).toBeVisible()
  expect(shownToasts()).toEqual(['发布成功'])
})

test('publishes an order from a restored draft with the confirmed tags, then closes the form and the page to choose a type', async () => {
  await openApp('/selectBillType')
  await page.getByText('异地查档').click()
  await field('请选择查档地域').click()
  await button('上海市').click()
  await button('上海市').click()
  await expect.element(field('请选择查档地域')).toHaveValue('上海市  上海市')

  await field('请选择查档类型').click()
  await field('请输入8个字以内的类型信息').fill('船舶登记')
  await button('确定').click()
  await expect.element(field('请选择查档类型')).toHaveValue('船舶登记')

  await field('请选择现有资料').click()
  await button('姓名').click()
  await button('车牌号码').click()
  await field('请输入8个字以内的类型信息').fill('照片')
  await button('确定').click()
  await expect.element(field('请选择现有资料')).toHaveValue('姓名、车牌号码、照片')
  await field('请选择现有资料').click()
  await button('姓名').click()
  await button('关闭').click()

  navigator.back()
  await page.getByText('异地查档').click()
  await expect.element(field('请选择现有资料')).toHaveValue('姓名、车牌号码、照片')
  await field('请选择现有资料').click()
  await expect.element(field('请输入8个字以内的类型信息')).toHaveValue('照片')
  await button('确定').click()

  await field('不填表示可议价').fill('3.0.0')
  await field('请填写联系人').fill('林建国')
  await field('请填写手机号').fill('138 0000-0003')
  await field('请输入详情').fill('查一条船')
  await button('发布').click()
  await expect.poll(shownToasts).toEqual(['预算金额输入有误'])
  await field('不填表示可议价').fill('300')
  await button('发布').click()
  await expect.poll(() => navigator.openRouteNames).toEqual([])
  expect(sentTo(path)).toEqual([
    {
      ...emptyParams,
      lawMarketTopBizKindId: 2,
      bizKindName: '船舶登记',
      username: '林建国',
      contactsMobile: '13800000003',
      caseDetails: '查一条船',
      provinceCode: '9000',
      cityCode: '9001',
      address: '上海市  上海市',
      budgetAmount: '300',
      availableDataIds: [1, 4],
      availableDataIdName: '照片',
    },
  ])
})

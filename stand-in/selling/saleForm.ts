/*
 * Serves the routes of the sale form: lookups of staff, customers and packages, fee calculation,
 * submission of new sales and upgrades, and the list of the user's own submissions. Both
 * submitting routes run findFault first, and their non-null assertions on account and package hold
 * only after it has returned null. A sale that passes is recorded at once in a list that belongs
 * to this saleForm call, and acceptSale handles it with the same form after the review delay.
 */
import { type Context, Hono } from 'hono'
import { isYuan } from '../shared/refusals'
import { bodyOf, refuse, requestedPageOf, respond, userOf } from '../shared/responses'
import { reviewMs, runLater } from '../shared/times'
import type { World } from '../World'
import { acceptSale } from './acceptSale'
import { accountsWith, accountWithId } from './accounts'
import { upgradeFee } from './fees'
import { directLine, giftsFor, packages, packageWith } from './packages'
import { SubmittedSales } from './SubmittedSales'
import { outboundManagers, salespeopleUnder, superiorsOf } from './staff'

/**
 * Keys come from the position, 11 to 14, so inserting an entry before others shifts their keys.
 */
const contractGroups = ['服务合同', '客户身份证明', '付款截图', '补充协议'].map((value, index) => ({ key: 11 + index, value }))

/** The form to submit a sale, and the list of submitted ones. */
export function saleForm(world: World) {
  const { people } = world
  const sales = new SubmittedSales(people)

  /** Checks what applies to all kinds of sales. Returns the error text, or null. */
  function findFault(context: Context, form: Record<string, any>): string | null {
    const isDirect = form.productLineType === directLine
    if (!accountsWith(people, form.mobile).some(({ id }) => id === form.uid)) return '客户账号不存在'
    // toPerson turns userId into a number, so agentId must arrive as a number: the text "42" does
    // not match 42.
    if (!salespeopleUnder(userOf(world, context), people).some(({ userId }) => userId === form.agentId)) return '业务员不存在'
    if (!packageWith(form.vid)) return '套餐不存在'
    if (!isYuan(form.practicalMoney)) return '成交金额有误'
    // One group or a list of groups becomes one flat list. A group without a files field leaves an
    // undefined entry, which counts towards the length but fails the fileUrl test below.
    const files = [form.files ?? []].flat().flatMap((group) => group?.files)
    if (!isDirect && !files.length) return '请上传合同'
    // An empty list passes here, so a direct sale needs no contract, but files sent with it must
    // still be uploaded.
    return files.every((file) => file?.fileUrl) ? null : '合同文件未上传完成'
  }

  const submit = (context: Context, form: Record<string, any>) => {
    const remark = form.followPer ? `随访人员：${form.followPer}` : ''
    const sale = sales.add(userOf(world, context), accountWithId(people, form.uid)!, remark)
    // The response goes out before acceptance, which follows 120,000 ms later, and only if the
    // process is still running then.
    runLater(reviewMs, () => acceptSale(world, sale, form))
    return respond(context, null, { msg: '提单成功' })
  }

  return new Hono()
    .get('/appapi/agent/getShowBillFee', (context) => respond(context, true))
    .get('/appapi/agent/billLadingUnderling', (context) =>
      respond(context, { agentList: salespeopleUnder(userOf(world, context), people), outboundList: outboundManagers(people) }),
    )
    .get('/appapi/agent/selectSimpleList', (context) =>
      respond(
        context,
        accountsWith(people, context.req.query('mobile')).map(({ customer, ...account }) => ({ ...account, mobile: customer.mobile })),
      ),
    )
    .get('/appapi/goodsVip/newVipGoodsList', (context) => {
      const { uid, vipType } = context.req.query()
      if (!accountWithId(people, uid)) return refuse(context, '客户账号不存在')
      // A missing or empty vipType counts as 0. The comparison is strict, so with 2 the list
      // starts above 2 and omits packages of the same type.
      return respond(
        context,
        packages.filter((offer) => offer.vipType > Number(vipType || 0)),
      )
    })
    .get('/appapi/goodsVip/getSaleParentList/:id{\\d+}', (context) =>
      respond(context, superiorsOf(Number(context.req.param('id')), people)),
    )
    .post('/appapi/goodsVip/giveGoodsList', async (context) => {
      const { 0: request } = await bodyOf(context)
      const chosenPackage = packageWith(request?.goodsId)
      return chosenPackage ? respond(context, giftsFor(chosenPackage, Number(request!.amount))) : refuse(context, '套餐不存在')
    })
    .post('/appapi/goodsVip/calculateMoney', async (context) => {
      const { uid, goodsId, vipType, practicalMoney } = await bodyOf(context)
      const heldMembership = accountWithId(people, uid)?.vipRecordList.find((membership) => membership.vipType === vipType)
      const chosenPackage = packageWith(goodsId)
      if (!heldMembership || !chosenPackage) return refuse(context, '请选择需要升级的会员')
      return respond(context, upgradeFee(chosenPackage, Number(practicalMoney), heldMembership))
    })
    .get('/appapi/billLading/contractGroupList', (context) => respond(context, contractGroups))
    .post('/appapi/goodsVip/openVip', async (context) => {
      const form = await bodyOf(context)
      const fault = findFault(context, form)
      if (fault) return refuse(context, fault)
      // The product line must arrive as text: "3" matches a package's 3, the number 3 does not.
      if (form.productLineType !== String(packageWith(form.vid)!.productLineType)) return refuse(context, '套餐与产品线不符')
      // An amount equal to the minimum passes. Without a minimum the limit is 0, which findFault's
      // amount check has already ensured.
      if (Number(form.practicalMoney) < (packageWith(form.vid)!.minPracticalMoney ?? 0)) return refuse(context, '成交金额低于指导价')
      const vouchers = [form.paymentVoucherList ?? []].flat()
      // Vouchers matter only if a payment type is set. Then there must be at least one, and no
      // empty entry among them.
      if (form.ladingPaymentType && !(vouchers.length && vouchers.every(Boolean))) return refuse(context, '请上传凭证')
      return submit(context, form)
    })
    .post('/appapi/goodsVip/upgradeVip', async (context) => {
      const form = await bodyOf(context)
      const fault = findFault(context, form)
      if (fault) return refuse(context, fault)
      const heldMembership = accountWithId(people, form.uid)!.vipRecordList.find(({ vipType }) => vipType === form.vipType)
      if (!heldMembership?.isAllowUpgrade) return refuse(context, '该套餐已超过可升级期限')
      const { billLadingMoney } = upgradeFee(packageWith(form.vid)!, Number(form.practicalMoney), heldMembership)
      if (billLadingMoney < 0) return refuse(context, '不支持升级该套餐，如需升级请联系业管')
      // The fee is calculated anew from the submitted amount and must equal the one in the form,
      // so a sale is never recorded with an outdated fee. Both are compared as numbers, so
      // "199.00" equals 199.
      if (billLadingMoney !== Number(form.billLadingMoney)) return refuse(context, '提单费有变化，请核对后重新提交')
      return submit(context, form)
    })
    .get('/appapi/billLading/list', (context) => {
      const query = context.req.query()
      const ownSales = sales.of(userOf(world, context), query.status)
      // Taking out account and submittedBy keeps them from being spread into the row; three
      // account fields are added back. The total counts the sales before paging: with 23 sales,
      // page 3 of 10 has 3 rows and total 23.
      const rows = requestedPageOf(ownSales, query).map(({ account, submittedBy: _, ...sale }) => ({
        ...sale,
        nickname: account.nickname,
        avatar: account.avatar,
        userType: account.userType,
      }))
      return respond(context, { rows, total: ownSales.length })
    })
}

/*
 * Shows a lawyer's earnings and withdrawals, stores where payouts go, and accepts new withdrawals.
 * The spendable balance is user.usableMoney, while the lists and payout details belong to the
 * wallet from wallets.of. A withdrawal passes its checks, is recorded by wallets.withdraw, and is
 * settled by a timer after reviewMs. Uploaded payment codes stay in a map in memory and are served
 * by the first route.
 */
import { Hono } from 'hono'
import { util } from '../../app/platform/util'
import { isYuan } from '../shared/refusals'
import { bodyOf, pageWithCounts, refuse, respond, userOf } from '../shared/responses'
import { sendFile } from '../shared/sendFile'
import { reviewMs, runLater } from '../shared/times'
import { fileAddress } from '../storage'
import { paymentApps, paymentRule } from '../vendors/Payments'
import type { Market } from './Market'

/**
 * The client receives these through getWithdrawInfo, and the add path enforces the two amounts,
 * both inclusive: 10 and 5000 are accepted. The ratio is only reported here, not deducted.
 */
const limits = { serviceChargeRatio: 0.06, withdrawMinAmount: 10, withdrawMaxAmount: 5000 }
const codeFolder = 'payment-codes'

/** A lawyer's earnings, payout accounts and withdrawals. */
export function walletPaths({ world, wallets }: Market) {
  const codes = new Map<string, Blob>()
  const saveCode = (code: unknown) => {
    // Null means that no image was uploaded, and the caller then keeps the former address.
    if (!(code instanceof Blob)) return null
    const name = `${util.uuidV4()}.png`
    codes.set(name, code)
    // The address and the route below share codeFolder, so they have to change together.
    return fileAddress(world, `${codeFolder}/${name}`)
  }

  return new Hono()
    .get(`/stand-in-files/${codeFolder}/:name`, (context) => {
      const code = codes.get(context.req.param('name'))
      return code ? sendFile(context, code) : context.notFound()
    })
    .post('/appapi/userWallet/list', async (context) =>
      respond(context, pageWithCounts(wallets.of(userOf(world, context)).incomes, await bodyOf(context))),
    )
    .post('/appapi/userWithdraw/list', async (context) =>
      respond(context, pageWithCounts(wallets.of(userOf(world, context)).withdrawals, await bodyOf(context))),
    )
    .post('/appapi/userWithdraw/getWithdrawInfo', (context) => {
      const user = userOf(world, context)
      // Leaves out the two lists, which have paged paths of their own, and passes on the remaining
      // payout details.
      const { incomes: _, withdrawals: __, ...paymentDetails } = wallets.of(user)
      return respond(context, { ...limits, ...paymentDetails, alipayLogon: paymentDetails.alipayAccount, balance: user.usableMoney })
    })
    .post('/appapi/userWithdraw/saveWithdrawAccount', async (context) => {
      const form = await bodyOf(context)
      const { alipayName = '', alipayAccount = '' } = form
      const wallet = wallets.of(userOf(world, context))
      // Name and account come together or not at all; leaving both blank clears the stored
      // account. The check precedes saveCode, so a refused form stores no image.
      if (Boolean(alipayName) !== Boolean(alipayAccount)) return refuse(context, '请填写支付宝收款人姓名和账号')
      // Without a new image the wallet keeps its earlier code, so a form that changes only the
      // account doesn't erase it.
      wallet.wechatPaymentCodeUrl = saveCode(form.wechatPaymentCode) ?? wallet.wechatPaymentCodeUrl
      wallet.aliPaymentCodeUrl = saveCode(form.alipayPaymentCode) ?? wallet.aliPaymentCodeUrl
      Object.assign(wallet, { alipayName, alipayAccount })
      return respond(context, { alipayName, alipayAccount }, { msg: '保存成功' })
    })
    .post('/appapi/userWithdraw/add', async (context) => {
      const { withdrawType, withdrawAmount } = await bodyOf(context, {
        withdrawType: paymentRule,
        withdrawAmount: ['提现金额有误', isYuan],
      })
      const user = userOf(world, context)
      const { wechatPaymentCodeUrl, alipayAccount } = wallets.of(user)
      const amount = Number(withdrawAmount)
      if (amount < limits.withdrawMinAmount || amount > limits.withdrawMaxAmount) return refuse(context, '提现金额不在允许的范围内')
      if (amount > user.usableMoney) return refuse(context, '余额不足')
      // Each method needs its own destination: WeChat a payment code, Alipay an account. An Alipay
      // code alone isn't enough.
      if (withdrawType === paymentApps.wechat && !wechatPaymentCodeUrl) return refuse(context, '请先绑定微信收款码')
      if (withdrawType === paymentApps.alipay && !alipayAccount) return refuse(context, '请先绑定支付宝账户')
      const withdrawal = wallets.withdraw(user, amount)
      // The reply doesn't wait for the review; the timer settles the same withdrawal record later.
      runLater(reviewMs, () => wallets.settle(user, withdrawal, 1, '已打款，请注意查收'))
      return respond(context, null, { msg: '提现申请已提交' })
    })
}

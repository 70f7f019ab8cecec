import { expect, test } from 'vitest'
import { navigator } from '../app/core/pages/navigator'
import { PersonnelReportingController } from '../app/features/selling/staffReport/PersonnelReportingController'
import { WithdrawalAccountController } from '../app/features/wallet/WithdrawalAccountController'
import { answerInstead, envelope, openApp, queriesTo } from './app'

const topPage = () => navigator.topPage!

function saveAccount(alipayAccount: string) {
  const { form, save } = new WithdrawalAccountController(topPage())
  Object.assign(form.values, { alipayName: '苏文清', alipayAccount })
  return save()
}

function reportStaff(saleStaffCount: string) {
  const { form, editReportData } = new PersonnelReportingController(topPage())
  Object.assign(form.values, { saleStaffCount, rearStaffCount: '3' })
  return editReportData()
}

test.each([
  ['the account', '/appapi/userWithdraw/saveWithdrawAccount', '/appapi/userWithdraw/getWithdrawInfo', saveAccount],
  ['the staff count', '/appapi/app/target/editReportData', '/appapi/app/target/getReportData', reportStaff],
])('a retry to save %s has the same request id, unless another value was saved in between', async (_what, path, lookUp, save) => {
  await openApp('/searchCustomers')
  answerInstead({ path: lookUp, status: 500 })
  answerInstead({ path, body: envelope(null) })
  answerInstead({ path, isLost: true, times: 2 })
  for (const value of ['1', '1', '2', '1']) await save(value)
  const [lostId, repeatedId, , changedBackId] = queriesTo(path).map(({ requestId }) => requestId)
  expect(repeatedId).toBe(lostId)
  expect(changedBackId).not.toBe(lostId)
})

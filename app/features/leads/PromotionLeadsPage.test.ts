import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, openPage, sentTo, shownToasts } from '../../../test/app'
import { button } from '../../../test/button'
import { swipe } from '../../../test/touch'
import { navigator } from '../../core/pages/navigator'
import type { PromotionLeadsController } from './PromotionLeadsController'

const path = '/appapi/promotionClue/list'

test('a lead that was followed up moves to the other tab, even if the response is lost', async () => {
  await openApp('/promotionLeads')
  const lead = page.getByRole('article').first()
  await expect.element(lead).toBeVisible()
  expect(sentTo(path)).toEqual([{ isFollow: 0, pageSize: 10, pageNum: 1 }])
  const name = lead.element().querySelector('strong')!.textContent!

  await lead.getByRole('button', { name: '确认跟进' }).click()
  await button('取消').click()
  await lead.getByRole('button', { name: '确认跟进' }).click()
  answerInstead({ path: '/appapi/promotionClue/follow', isLost: true, times: 1 })
  await button('确定').click()
  await expect.element(page.getByText(name)).not.toBeInTheDocument()
  expect(sentTo('/appapi/promotionClue/follow')).toHaveLength(1)

  await swipe({ x: 330, y: 400 }, { x: 40, y: 400 })
  const followedTab = page.getByRole('tabpanel', { name: '已跟进' })
  await expect.element(followedTab.getByText(name)).toBeVisible()
  expect(followedTab.getByRole('button', { name: '确认跟进' }).elements()).toEqual([])
  await expect.element(page.getByRole('tab', { name: '已跟进' })).toHaveAttribute('aria-selected', 'true')
  expect(sentTo(path).filter(({ isFollow }) => isFollow)).toEqual([{ isFollow: 1, pageSize: 10, pageNum: 1 }])
})

test('a failed follow-up is reported even if a new lead has moved the lead to the next page', async () => {
  const stubLeads = (firstId: number, lastId: number, times?: number) => {
    const rows = Array.from({ length: firstId - lastId + 1 }, (_, index) => ({
      id: String(firstId - index),
      name: `客户${firstId - index}`,
    }))
    answerInstead({ path, body: envelope({ rows, total: 12 }), times })
  }
  await openApp('/promotionLeads', { before: () => stubLeads(21, 12) })
  await expect.element(page.getByText('客户21')).toBeVisible()
  answerLater({ path, times: 1 }) // the next page, which loads when the last lead is visible
  await page.getByRole('article').last().getByRole('button', { name: '确认跟进' }).click()
  await expect.poll(() => sentTo(path)).toHaveLength(2)
  stubLeads(12, 11, 1)
  stubLeads(22, 13, 1)
  answerInstead({ path: '/appapi/promotionClue/follow', status: 502, times: 1 })
  await button('确定').click()
  await expect.poll(shownToasts).toEqual(['服务器异常，请稍后重试'])
})

test('the link to the templates returns to their page if it is already open', async () => {
  await openApp('/marketingTemplate')
  await openPage('/promotionLeads')
  await button('分享推广').click()
  await expect.poll(() => navigator.openRouteNames).toEqual(['/marketingTemplate'])
})

test('a failed follow-up is reported even if the list was reloaded meanwhile and only its first page is shown', async () => {
  await openApp('/promotionLeads')
  await expect.element(page.getByRole('article').first()).toBeVisible()
  const { leads, followUp } = [...navigator.topPage!.controllers.values()][0] as PromotionLeadsController
  await leads.shownList.loadMore()
  const respond = answerLater({ path: '/appapi/promotionClue/follow', status: 502, times: 1 })
  void followUp(leads.shownList.rows.at(-1)!)
  await button('确定').click()
  await leads.shownList.reload()
  await respond()
  await expect.poll(shownToasts).toEqual(['服务器异常，请稍后重试'])
})

import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { openApp } from '../../../test/app'
import { button } from '../../../test/button'
import { navigator } from '../../core/pages/navigator'
import { wait } from '../../platform/wait'
import { showActionSheet } from './showActionSheet'
import { showPickerModal } from './showPickerModal'
import { showSheet } from './showSheet'

const sureButton = button('确认')

test('the picker returns the selected item, by default the first', async () => {
  await openApp('/searchCustomers')
  const sellers = [{ nickName: '陈雨晴' }, { nickName: null }, { nickName: '周志强' }]
  const unchangedChoice = showPickerModal(sellers, { selectPickerType: 'salesperson', title: '选择业务员' })
  await expect.element(page.getByRole('dialog', { name: '选择业务员' })).toBeVisible()
  await sureButton.click()
  expect(await unchangedChoice).toBe(sellers[0])

  const movedChoice = showPickerModal(sellers, { selectPickerType: 'salesperson' })
  await page.getByText('周志强').click()
  await sureButton.click()
  expect(await movedChoice).toBe(sellers[2])
})

test('the picker returns undefined for an empty list, and when the user leaves', async () => {
  await openApp('/searchCustomers')
  const waysToLeave = [
    () => sureButton.click(),
    () => button('取消').click(),
    () => navigator.back(),
    () => page.getByRole('dialog').element().parentElement!.click(),
  ]
  for (const [index, leave] of waysToLeave.entries()) {
    const choice = showPickerModal(index === 0 ? [] : [{ categoryName: '合同纠纷' }])
    await expect.element(page.getByRole('dialog')).toBeVisible()
    await leave()
    expect(await choice).toBeUndefined()
    await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  }
})

function touch(type: string, text: string, clientY: number) {
  page
    .getByText(text)
    .element()
    .dispatchEvent(new PointerEvent(type, { clientY, bubbles: true, pointerId: 1 }))
}

test('a sheet that is pushed down a little moves back up, and closes if it is pushed further', async () => {
  await openApp('/searchCustomers')
  const choice = showActionSheet({ camera: '拍照', gallery: '相册' })
  const sheet = page.getByRole('dialog')
  await expect.element(sheet).toBeVisible()
  const push = async (distance: number) => {
    const touchOption = (type: string, y: number) => touch(type, '拍照', y)
    touchOption('pointerdown', 600)
    touchOption('pointermove', 600 + distance)
    expect((sheet.element() as HTMLElement).style.translate).toBe(`0px ${distance}px`)
    await wait(300)
    touchOption('pointerup', 600 + distance)
  }
  await push(30)
  expect((sheet.element() as HTMLElement).style.translate).toBe('')
  expect(navigator.routes).toHaveLength(2)
  await push(120)
  expect(await choice).toBeUndefined()
})

test('turning a wheel does not move its sheet', async () => {
  await openApp('/searchCustomers')
  void showPickerModal([{ categoryName: '合同纠纷' }, { categoryName: '劳动争议' }])
  await expect.element(page.getByText('劳动争议')).toBeVisible()
  touch('pointerdown', '劳动争议', 600)
  touch('pointermove', '劳动争议', 750)
  expect((page.getByRole('dialog').element() as HTMLElement).style.translate).toBe('')
  touch('pointerup', '劳动争议', 750)
  expect(navigator.routes).toHaveLength(2)
})

test.each([
  { what: 'beside the sheet', y: 102, open: () => showSheet(() => <p>内容</p>, { label: '说明' }), strayMs: [150, 300] },
  {
    what: 'on a dangerous choice',
    y: 715,
    open: () => showActionSheet({ clear: '清空' }, { label: '说明', isDangerous: true }),
    strayMs: [150, 550],
  },
])('a sheet ignores taps right after it has opened: $what', async ({ y, open, strayMs }) => {
  await openApp('/searchCustomers')
  await expect.element(page.getByRole('main')).toBeVisible()
  const opener = page.getByRole('main').element().appendChild(document.createElement('button'))
  opener.style.cssText = `position:fixed;top:${y - 22}px;left:80px;width:80px;height:44px`
  opener.onclick = () => void open()
  const start = performance.now()
  /** Gives taps exact times, even if the test machine is slow. */
  const tap = (afterMs: number) => {
    const [clientX, clientY] = [120, y]
    const click = new PointerEvent('click', { clientX, clientY, detail: 1, pointerType: 'touch', bubbles: true, cancelable: true })
    Object.defineProperty(click, 'timeStamp', { value: start + afterMs })
    document.elementFromPoint(clientX, clientY)!.dispatchEvent(click)
  }
  tap(0)
  const sheet = page.getByRole('dialog', { name: '说明' })
  await expect.element(sheet).toBeVisible()
  strayMs.forEach(tap)
  expect(navigator.routes).toHaveLength(2)
  tap(1500)
  await expect.element(sheet).not.toBeInTheDocument()
})

test('selecting text with the mouse keeps a card open, even if the mouse is released beside it', async () => {
  await openApp('/searchCustomers')
  const { closed } = showSheet(() => <p>内容</p>, { closing: 'anywhere' })
  await expect.element(page.getByText('内容')).toBeVisible()
  const text = page.getByText('内容').element()
  const sendMouseEvent = (type: string, clientX: number, target: Element = text) =>
    target.dispatchEvent(new PointerEvent(type, { clientX, bubbles: true }))
  for (const releasedOn of [text, page.getByRole('dialog').element().parentElement!]) {
    sendMouseEvent('pointerdown', 100)
    sendMouseEvent('click', 200, releasedOn)
  }
  expect(navigator.routes).toHaveLength(2)
  sendMouseEvent('pointerdown', 200)
  sendMouseEvent('click', 200)
  await closed
})

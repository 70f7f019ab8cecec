import { expect, test } from 'vitest'
import { SysNotifyListRows } from '../../../records/messages'
import { cssColour, parseArgb } from './argb'
import { messagePictureOf, messageTargetOf } from './messageParams'

const webPage = (url: string) => ({ route: '/webView', args: { url } })

test.each([
  ['', 1, null],
  ['not JSON', 1, null],
  ['"text"', 1, null],
  ['[1]', 1, null],
  ['{"h5Url":"","bizId":""}', 1, null],
  ['{"h5Url":"https://a.example/1","bizId":7}', 1, webPage('https://a.example/1')],
  ['{"bizId":7}', 1, { route: '/announcementDetail', args: 7 }],
  ['{"bizId":1784532156789012345}', 1, { route: '/announcementDetail', args: 1784532156789012345n }],
  ['{"bizId":7}', 2, { route: '/timeLine' }],
  ['{"bizId":7}', 3, null],
  ['{"bizId":7}', null, null],
])('a message with %s in module %s leads to %o', (notifyBizParams, module, target) => {
  const message = SysNotifyListRows.create({ notifyBizParams })
  expect(messageTargetOf(message, module)).toEqual(target)
  expect(messagePictureOf(message)).toBe('')
})

test.each([
  ['FF0074FC', 'rgb(0 116 252 / 1)'],
  ['000074FC', 'rgb(0 116 252 / 0)'],
  ['blue', 'rgb(142 110 255 / 1)'],
  [null, 'rgb(142 110 255 / 1)'],
])('the colour %s of a module is shown as %s', (digits, colour) => expect(cssColour(parseArgb(digits))).toBe(colour))

import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { button } from '../../../test/button'
import { render } from '../../../test/render'
import { emojiPictures } from '../chat/reactions/emojis'
import { EmojiText } from './EmojiText'
import { deleteLastCharacter, emojiMap, splitEmoji } from './emojiText'
import { StickerPanel } from './StickerPanel'

test.each([
  ['你好[爱你][不认识][OK]!', ['你好', '[爱你]', '[不认识]', '[OK]', '!']],
  ['[[loveYou]]', ['[', '[loveYou]', ']']],
  ['[发抖][tremble]', ['[发抖]', '[tremble]']],
  ['', []],
])('finds the emoji in "%s"', (text, pieces) => expect(splitEmoji(text)).toEqual(pieces))

test.each([
  ['好[爱你]', '好'],
  ['[不认识]', '[不认识'],
  ['好👨‍👩‍👧', '好'],
  ['a☀️', 'a'],
  ['', ''],
])('the delete key turns "%s" into "%s"', (text, rest) => expect(deleteLastCharacter(text)).toBe(rest))

test('every emoji has a picture', async () => {
  const pictures = Object.keys(await import('./pictures'))
  const usedNames = new Set([...emojiMap.values(), ...Object.values(emojiPictures)])
  expect([...usedNames].sort()).toEqual(pictures.sort())
})

test('the panel inserts the tapped emoji, and its delete key removes them', async () => {
  const state = observable({ text: '' })
  const Text = observer(() => (
    <>
      <p data-testid="text">
        <EmojiText text={state.text} />
      </p>
      <StickerPanel
        addText={(added) => (state.text += added)}
        deleteText={() => {
          state.text = deleteLastCharacter(state.text)
        }}
      />
    </>
  ))
  render(<Text />)
  const text = page.getByTestId('text')
  await button('[Like]').click()
  await page.getByRole('tab', { name: '经典表情' }).click()
  await button('[调皮]').click()
  await page.getByRole('tab', { name: '符号表情' }).click()
  await button('😁').click()
  await expect.element(text).toHaveTextContent('[Like][调皮]😁')
  const picture = text.element().firstElementChild!
  await expect.poll(() => getComputedStyle(picture).backgroundImage).toContain('data:image/svg+xml')

  vi.useFakeTimers({ toFake: ['setTimeout'] }) // keeps the delete key from repeating
  await button('退格').click()
  await button('退格').click()
  vi.useRealTimers()
  await expect.element(text).toHaveTextContent(/^\[Like\]$/)
})

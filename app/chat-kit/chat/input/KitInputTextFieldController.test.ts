import { expect, onTestFinished, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { compose, insertText } from '../../../../test/compose'
import { KitInputTextFieldController } from './KitInputTextFieldController'

function openField() {
  const input = new KitInputTextFieldController()
  const field = document.createElement('div')
  field.contentEditable = 'true'
  document.body.append(field)
  const detach = input.attach(field)
  onTestFinished(() => {
    detach()
    field.remove()
  })
  field.focus()
  return { input, field, detach }
}

test('a typed emoji tag becomes a picture, which the delete key removes as a whole', async () => {
  const { input, field } = openField()
  await userEvent.type(field, '你好{[}爱你]！')
  expect(input.text).toBe('你好[爱你]！')
  expect(field.querySelector('[data-emoji]')).toHaveTextContent('[爱你]')
  input.deleteBackward()
  input.deleteBackward()
  expect(input.text).toBe('你好')
})

test.each([
  ['the emoji of a family as a whole', '好👨‍👩‍👧‍👦', '好'],
  ['the emoji of a flag as a whole', '好🇨🇳', '好'],
  ['the last character of an unknown tag', '好[不认识]', '好[不认识'],
  ['a line break', '好\n', '好'],
  ['nothing from an empty text', '', ''],
])('the delete key of the panel removes %s', (_, text, expected) => {
  const { input } = openField()
  input.setText(text)
  input.deleteBackward()
  expect(input.text).toBe(expected)
})

test('members with the same name are mentioned separately, and only as long as their names are in the text', async () => {
  const { input, field } = openField()
  await userEvent.type(field, '请@')
  input.mention('王 芳', 'c1')
  input.mention('王 芳', 'c2')
  input.mention('李强', 'c3')
  expect(input.text).toBe('请@王 芳 @王 芳 @李强 ')
  expect(input.mentionedIDs).toEqual(['c1', 'c2', 'c3'])
  await userEvent.keyboard('{Backspace}')
  expect(input.text).toBe('请@王 芳 @王 芳 ')
  expect(input.mentionedIDs).toEqual(['c1', 'c2'])
  await userEvent.keyboard('看')
  input.deleteBackward()
  input.deleteBackward()
  expect(input.text).toBe('请@王 芳 ')
})

test('a restored text does not replace a newer one', () => {
  const { input } = openField()
  input.restoreText('第一行\n第二行')
  expect(input.text).toBe('第一行\n第二行')
  input.restoreText('别的')
  expect(input.text).toBe('第一行\n第二行')
})

test('after the text of an unsent message is restored, typing continues at the end of the text', async () => {
  const { input } = openField()
  input.setText('请看[爱你]')
  const { state } = input
  input.clear()
  input.state = state
  await userEvent.keyboard('附件')
  expect(input.text).toBe('请看[爱你]附件')
})

test('a text with hundreds of emoji tags is kept completely', () => {
  const { input, field } = openField()
  const text = '[爱你]好[爱你][不认识]'.repeat(200)
  input.setText(text)
  expect(input.text).toBe(text)
  expect(field.querySelectorAll('[data-emoji]')).toHaveLength(400)
  input.deleteBackward()
  expect(input.text).toBe(text.slice(0, -1))
})

test('text can be inserted while the field is not mounted', () => {
  const { input, field, detach } = openField()
  input.setText('先写的')
  input.clear()
  detach()
  input.insert('重新编辑')
  input.mention('李强', 'c3')
  expect(input.text).toBe('重新编辑@李强 ')
  onTestFinished(input.attach(field))
  expect(input.text).toBe('重新编辑@李强 ')
})

test.each([
  ['a mention ends it', (input: KitInputTextFieldController) => input.mention('李强', 'c3'), '你好@李强 您138'],
  ['an emoji ends it', (input: KitInputTextFieldController) => input.insert('[爱你]'), '你好[爱你]您138'],
  ['the delete key ends it', (input: KitInputTextFieldController) => input.deleteBackward(), '你您138'],
  ['setting the focus does not end it', (input: KitInputTextFieldController) => input.focus(), '您138'],
])('composing a word: %s', async (_, act, text) => {
  const { input } = openField()
  input.insert('[爱你]')
  await compose('你好')
  await expect.poll(() => input.text).toBe('[爱你]你好')
  act(input)
  await compose('nin')
  await insertText('您')
  await userEvent.keyboard('138')
  expect(input.text).toBe(`[爱你]${text}`)
})

import { expect, test } from 'vitest'
import { pinyin } from './pinyin'

test('returns the initials of names, with the first character pronounced as a surname', async () => {
  expect(['Anna', '张伟'].map(pinyin.initial)).toEqual(['A', '#'])
  await pinyin.load()
  const initials = { 张伟: 'Z', 曾国藩: 'Z', 单田芳: 'S', 欧阳修: 'O', 重庆分公司: 'C', ' bob': 'B', '400客服': '#', '😀': '#', '': '#' }
  for (const [name, initial] of Object.entries(initials)) expect(`${name} ${pinyin.initial(name)}`).toBe(`${name} ${initial}`)
})

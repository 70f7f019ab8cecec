import { expect, test } from 'vitest'
import { pinyin } from '../../platform/pinyin'
import { groupByFirstLetter } from './sections'

test('sorts names into sections by letter, with the section "@" first and names without a letter last', async () => {
  await pinyin.load()
  const names = ['3号店', '周志强', '张伟', 'amy', '单雄信', '周敏', '', '阿明', '欧阳修', '群主']
  const sections = groupByFirstLetter(
    names,
    (name) => name,
    (name) => name === '群主',
  )
  expect(sections.map(({ tag, item }) => `${tag} ${item}`)).toEqual([
    '@ 群主',
    'A 阿明',
    'A amy',
    'O 欧阳修',
    'S 单雄信',
    'Z 张伟',
    'Z 周敏',
    'Z 周志强',
    '# 3号店',
    '# ',
  ])
})

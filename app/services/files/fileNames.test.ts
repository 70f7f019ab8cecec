import { expect, test } from 'vitest'
import { extensionOf, safePath, timestampedFileName } from './fileNames'

test.each([
  ['https://a.cn/x/报告.PDF?name=a.docx', 'pdf'],
  ['https://a.doc.cn/v1.2/合同.docx', 'docx'],
  ['https://a.cn/合同.docx_2024', 'docx'],
  ['https://a.cn/contract.doc.pdf', 'pdf'],
  ['https://a.cn/data.json', 'json'],
  ['https://a.cn/list.backup', ''],
  ['https://a.cn.mp4/download/12', ''],
])('the type of %s is "%s"', (url, ending) => expect(extensionOf(url)).toBe(ending))

test.each([
  ['报告_终稿.pdf', '报告'],
  ['../../etc/秘密.txt', '秘密'],
  ['..', '文件'],
  ['', '文件'],
  [null, '文件'],
])('a download of %s is named %s and the time', (name, start) =>
  expect(timestampedFileName(name)).toMatch(new RegExp(`^${start}_\\d{13}$`)),
)

test('an untrusted path keeps its folders, but cannot leave the folder that it is joined to', () => {
  expect(safePath('合同/2024/范本.docx')).toBe('合同/2024/范本.docx')
  expect(safePath('/../..\\合同/./..范本.docx')).toBe('合同/..范本.docx')
})

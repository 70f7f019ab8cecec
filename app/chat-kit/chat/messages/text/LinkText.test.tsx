import { expect, test } from 'vitest'
import { render } from '../../../../../test/render'
import { LinkText } from './LinkText'

test.each([
  ['见 https://a.cn/x?id=1&b=2。', ['https://a.cn/x?id=1&b=2']],
  ['HTTPS://A.cn! www.b.cn, (www.c.cn/d).', ['HTTPS://A.cn', 'www.b.cn', 'www.c.cn/d']],
  ['请看www.a.cn?好吗', ['www.a.cn']],
  ['定金$500，尾款$300', []],
  ['$www.a.cn$', ['www.a.cn']],
  ['www. file.txt ftp.a.cn awww.so javascript:alert(1) file:///etc/hosts', []],
  ['https://%', []],
])('finds the links in "%s"', async (text, links) => {
  render(<LinkText text={text} />)
  await expect.poll(() => document.body.textContent).toBe(text)
  expect([...document.querySelectorAll('a')].map((link) => link.textContent)).toEqual(links)
  for (const link of document.querySelectorAll('a')) expect(link.href).toMatch(/^https?:\/\/(a|www\.[abc])\.cn/)
})

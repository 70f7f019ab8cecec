import { expect, test } from 'vitest'
import { plainText } from './plainText'

test.each([
  ['1 < 2 <b>不是网页</b>', '1 < 2 <b>不是网页</b>'],
  ['<p>各位同事：</p><p>明天<b>放假</b></p>', '各位同事： 明天放假'],
  ['<p>各位同事</p><style>p { margin: 0 }</style><script>alert(1)</script>', '各位同事'],
])('a notice with the content %s is listed with the text %s', (content, text) => expect(plainText(content)).toBe(text))

import { expect, test } from 'vitest'
import { TextStreamReader } from './TextStreamReader'

const event = (text: string) => `data: ${JSON.stringify(text)}\n\n`

test.each([
  { content: 'events one after the other', response: `${event('你好')}${event('，世界')}data: [DONE]\n\n`, text: '你好，世界' },
  { content: 'several texts in one event', response: 'data: "你"data: "好"\ndata: "吗"\n\n', text: '你好吗' },
  { content: 'a last event without its end', response: `${event('你')}data: "好"`, text: '你好' },
  {
    content: 'a text that looks like an event',
    response: event('先写"data: 金额"，\ndata: 再写日期'),
    text: '先写"data: 金额"，\ndata: 再写日期',
  },
  {
    content: 'a named event, which repeats earlier texts',
    response: `${event('甲')}event:message\ndata: "甲"\n\n${event('乙')}`,
    text: '甲乙',
  },
  {
    content: 'data that are no text',
    response: `id: 1\ndata: "甲"\n\ndata:"乙"\n\ndata: "丙"data: 5data: "丁"\n\n${event('戊')}`,
    text: '丙戊',
  },
])('reads a response that contains $content, wherever it is split into chunks', ({ response, text }) => {
  const bytes = new TextEncoder().encode(response)
  for (const size of [1, 2, 5, 7, bytes.length]) {
    const reader = new TextStreamReader()
    let readText = ''
    for (let offset = 0; offset < bytes.length; offset += size) readText += reader.read(bytes.slice(offset, offset + size))
    expect(readText).toBe(text)
  }
})

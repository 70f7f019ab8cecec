import { expect, test } from 'vitest'
import { ChatRecordEntity, ChatRecordList } from './chatRecords'

const a = { id: 1 }
const b = { id: 2 }

test.each([
  [{ records: [a] }, [1]],
  [{ list: [b] }, [2]],
  [{ records: null, list: [b] }, [2]],
  [{ records: [a], list: [b] }, [1]],
  [{ records: 'none', list: [b] }, []],
  [{}, undefined],
])('reads a page of chat records from %j and writes it under "records"', (json, ids) => {
  const page = ChatRecordEntity.fromJson(json)!
  expect(page.records?.map((record) => record.id)).toEqual(ids)
  const records = ids?.map((id) => ChatRecordList.toJson(ChatRecordList.create({ id }))) ?? null
  expect(ChatRecordEntity.toJson(page)).toEqual({ total: null, hasNext: null, records })
})

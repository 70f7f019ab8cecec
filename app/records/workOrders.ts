import { boolean, id, integer, list, record, text, type ValueOf } from './mapping'

export const WordOrderListRows = record('WordOrderListRows', {
  createTime: text,
  fileName: text,
  id,
  predictFinishTime: text,
  serverType: text,
  serverTypeStr: text,
  status: text, // "1" in production, else delivered
  statusStr: text,
})
export type WordOrderListRows = ValueOf<typeof WordOrderListRows>

export const WordOrderListEntity = record('WordOrderListEntity', { records: list(WordOrderListRows), total: integer, hasNext: boolean })
export type WordOrderListEntity = ValueOf<typeof WordOrderListEntity>

export const WordOrderDetailFileList = record('WordOrderDetailFileList', { originalName: text, resources: text })
export type WordOrderDetailFileList = ValueOf<typeof WordOrderDetailFileList>

export const WordOrderDetailEntity = record('WordOrderDetailEntity', {
  createTime: text,
  fileList: list(WordOrderDetailFileList),
  finishTime: text,
  id,
  predictFinishTime: text,
  serverType: text,
  serverTypeStr: text,
  status: text, // "1" in production, else delivered
  statusStr: text,
})
export type WordOrderDetailEntity = ValueOf<typeof WordOrderDetailEntity>

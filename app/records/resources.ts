import { boolean, id, integer, list, pageOf, record, text, type ValueOf } from './mapping'

/** A folder or a file. */
export const ResourceLibRows = record('ResourceLibRows', {
  id,
  resourceName: text,
  resourceType: integer, // 1 folder, 2 file
  storageUrl: text,
  createTime: text,
  objectSize: text, // in bytes
  type: integer, // 2 can't be downloaded or shared
  osId: id,
})
export type ResourceLibRows = ValueOf<typeof ResourceLibRows>

export const ResourceLibEntity = record('ResourceLibEntity', {
  rows: list(ResourceLibRows),
  total: integer,
})
export type ResourceLibEntity = ValueOf<typeof ResourceLibEntity>

/** A downloaded file. */
export const ResourceDownloadRows = record('ResourceDownloadRows', {
  id: text,
  resourceId: id,
  fileName: text,
  catalog: text, // path inside the download folder
  fileSize: text, // formatted for display
  select: boolean,
})
export type ResourceDownloadRows = ValueOf<typeof ResourceDownloadRows>

export const ResourceDownloadEntity = record('ResourceDownloadEntity', {
  rows: list(ResourceDownloadRows),
  total: integer,
})
export type ResourceDownloadEntity = ValueOf<typeof ResourceDownloadEntity>

export const MarketingCatalogEntity = record('MarketingCatalogEntity', {
  id,
  resourceName: text,
})
export type MarketingCatalogEntity = ValueOf<typeof MarketingCatalogEntity>

export const MarketingTemplateRows = record('MarketingTemplateRows', {
  id,
  resourceName: text,
  osId: id,
  storagePath: text,
  storageUrl: text,
  select: boolean,
})
export type MarketingTemplateRows = ValueOf<typeof MarketingTemplateRows>

export const MarketingTemplateEntity = record('MarketingTemplateEntity', {
  rows: list(MarketingTemplateRows),
  total: integer,
})
export type MarketingTemplateEntity = ValueOf<typeof MarketingTemplateEntity>

export const TimeLineRecordsAttachmentList = record('TimeLineRecordsAttachmentList', {
  momentsId: text,
  id: text,
  attachmentUrl: text,
  linkTitle: text,
  linkExcerpt: text,
  linkCover: text,
})
export type TimeLineRecordsAttachmentList = ValueOf<typeof TimeLineRecordsAttachmentList>

/** A post. */
export const TimeLineRecords = record('TimeLineRecords', {
  attachmentList: list(TimeLineRecordsAttachmentList),
  content: text,
  id,
  momentsType: integer, // 1 pictures, 2 video, 3 link
  name: text,
  momentsTime: text,
})
export type TimeLineRecords = ValueOf<typeof TimeLineRecords>

export const TimeLineEntity = pageOf('TimeLineEntity', TimeLineRecords)
export type TimeLineEntity = ValueOf<typeof TimeLineEntity>

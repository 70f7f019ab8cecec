import { id, integer, record, text, type ValueOf } from '../mapping'

export const AnnouncementParams = record('AnnouncementParams', {})
export type AnnouncementParams = ValueOf<typeof AnnouncementParams>

export const AnnouncementEntity = record('AnnouncementEntity', {
  updateTime: text,
  noticeType: text,
  noticeTitle: text,
  searchValue: text,
  scopeUser: text,
  updateBy: text,
  createBy: text,
  unRead: integer,
  scopeType: text,
  status: text,
  createTime: text,
  params: AnnouncementParams,
  noticeId: id,
  noticeContent: text,
  url: text,
  suid: text,
  remark: text,
  queryUnRead: text,
})
export type AnnouncementEntity = ValueOf<typeof AnnouncementEntity>

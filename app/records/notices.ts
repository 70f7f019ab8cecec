import { any, boolean, id, integer, list, pageOf, record, text, type ValueOf } from './mapping'

export const NoticeAttachmentReqDTOList = record('NoticeAttachmentReqDTOList', {
  id,
  attachmentName: text,
  attachmentUrl: text,
})
export type NoticeAttachmentReqDTOList = ValueOf<typeof NoticeAttachmentReqDTOList>

export const NoticeEntity = record('NoticeEntity', {
  noticeId: id,
  noticeTitle: text,
  noticeType: text,
  noticeContent: text, // HTML when it contains "<p>"
  dialog: boolean,
  attachmentReqDTOList: list(NoticeAttachmentReqDTOList),
  createTime: text,
})
export type NoticeEntity = ValueOf<typeof NoticeEntity>

/** The notice to show at start, and what the user may do on the marketplace. */
export const NoticeDialogEntity = record('NoticeDialogEntity', {
  noticeId: id,
  isUseLawMarket: boolean,
  lawMarketHint: text,
  recruitedHint: text, // shown if isRecruited is false
  isRecruited: boolean, // the user may make offers for orders of the marketplace
})
export type NoticeDialogEntity = ValueOf<typeof NoticeDialogEntity>

export const PlatformNoticeRecordsParams = record('PlatformNoticeRecordsParams', {})
export type PlatformNoticeRecordsParams = ValueOf<typeof PlatformNoticeRecordsParams>

export const PlatformNoticeRecords = record('PlatformNoticeRecords', {
  createBy: text,
  createTime: text,
  dialog: boolean,
  dialogInvalidTime: any,
  noticeContent: text,
  noticeCover: text,
  noticeId: id,
  noticeSubhead: text,
  noticeTitle: text,
  noticeType: text,
  noticeTypes: list(any),
  noticeUrl: text,
  params: PlatformNoticeRecordsParams,
  phone: text,
  pushStatus: boolean,
  queryUnRead: text,
  remark: text,
  scopeType: list(any),
  searchValue: text,
  status: text,
  suid: id,
  unRead: integer, // 0 unread
  updateBy: text,
  updateTime: any,
  url: text,
  vipType: text,
})
export type PlatformNoticeRecords = ValueOf<typeof PlatformNoticeRecords>

export const PlatformNoticeEntity = pageOf('PlatformNoticeEntity', PlatformNoticeRecords)
export type PlatformNoticeEntity = ValueOf<typeof PlatformNoticeEntity>

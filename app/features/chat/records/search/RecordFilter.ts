import dayjs from 'dayjs'

/** Kinds of messages, and what the stored records call them; null for all. */
export const recordKinds = [
  { name: '全部', msgTypes: null },
  { name: '文件', msgTypes: ['TIMFileElem'] },
  { name: '图片与视频', msgTypes: ['TIMImageElem', 'TIMVideoFileElem'] },
  { name: '语音', msgTypes: ['TIMSoundElem'] },
]

/** From one month to another, both with all their days: "2025-03". */
export interface RecordFilter {
  /** The place among `recordKinds`. */
  typeIndex: number
  startMonth: string
  endMonth: string
}

export const startingFilter = (): RecordFilter => ({
  typeIndex: 0,
  startMonth: dayjs().subtract(6, 'month').format('YYYY-MM'),
  endMonth: dayjs().format('YYYY-MM'),
})

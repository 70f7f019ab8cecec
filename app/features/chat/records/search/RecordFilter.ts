import dayjs from 'dayjs'

/** Kinds of messages, and what the stored records call them; null for all. */
export const recordKinds = [
  { name: '全部', msgTypes: null },
  { name: '文件', msgTypes: ['TIMFileElem'] },
  { name: '图片与视频', msgTypes: ['TIMImageElem', 'TIMVideoFileElem'] },
  { name: '语音', msgTypes: ['TIMSoundElem'] },
]

const monthOf = (date: dayjs.Dayjs) => date.format('YYYY-MM-01')

/** All kinds of the last half year. */
export const startingFilter = () => ({
  /** The place among `recordKinds`. */
  typeIndex: 0,
  /** From one month to another, both with all their days and named by the first. */
  months: { from: monthOf(dayjs().subtract(6, 'month')), to: monthOf(dayjs()) },
})

import type dayjs from 'dayjs'
import { now } from '../../../../core/helpers/now'

/** Message types to filter by, with their names in the stored records. Null means all. */
export const recordKinds = [
  { name: '全部', msgTypes: null },
  { name: '文件', msgTypes: ['TIMFileElem'] },
  { name: '图片与视频', msgTypes: ['TIMImageElem', 'TIMVideoFileElem'] },
  { name: '语音', msgTypes: ['TIMSoundElem'] },
]

const monthOf = (date: dayjs.Dayjs) => date.format('YYYY-MM-01')

/** All message types, in the current month and the six months before. */
export const createDefaultFilter = () => ({
  /** Index in `recordKinds`. */
  typeIndex: 0,
  /** The first day of each month. Both months are included in full. */
  months: { from: monthOf(now().subtract(6, 'month')), to: monthOf(now()) },
})

import type { ChapterListLessonList } from '../../../records/courses'

export const isVideo = (kind: number | null) => kind === 4
export const isAudio = (kind: number | null) => kind === 3
/** Whether the app can open a lesson of this kind. All others are only listed. */
export const canOpenLesson = (kind: number | null) => kind !== null && kind >= 1 && kind <= 4

export function kindText(kind: number | null): string {
  if (isVideo(kind)) return '视频'
  if (isAudio(kind)) return '音频'
  return kind === 1 || kind === 2 ? '文档' : '图文'
}

export function statusText({ learnStatus, learnRatio }: ChapterListLessonList): string {
  if (learnStatus === 2) return '已学完'
  if (learnStatus !== 1) return '未学习'
  return learnRatio ? `已学${learnRatio}` : '学习中'
}

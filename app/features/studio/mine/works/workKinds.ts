import type { WorkKind } from '../../shared/studioEvents'

interface KindFacts {
  tab: string
  /** Label of the button for a new work. */
  add: string
  none: string
  /** The type of the services to filter by. */
  serviceType: 1 | 3
  deleteQuestion: string
  deletePath: string
}

/** The kinds of works, in the order of their tabs. */
export const workKinds: Record<WorkKind, KindFacts> = {
  video: {
    tab: '我的视频',
    add: '视频创作',
    none: '您还没有我的视频形象，快去定制一个吧～',
    serviceType: 1,
    deleteQuestion: '是否删除该视频',
    deletePath: '/appapi/video/delete//',
  },
  figure: {
    tab: '我的数字人',
    add: '添加数字人',
    none: '您还没有数字人视频，快去定制一个吧～',
    serviceType: 1,
    deleteQuestion: '是否删除该视频',
    deletePath: '/appapi/figure/del//',
  },
  voice: {
    tab: '我的音色',
    add: '添加音色',
    none: '您还没有音色，快去定制一个吧～',
    serviceType: 3,
    deleteQuestion: '是否删除该音频',
    deletePath: '/appapi/voice/del//',
  },
}
export const workKindNames = Object.keys(workKinds) as WorkKind[]

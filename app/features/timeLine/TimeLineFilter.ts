import type { TimeLineGroupEntity } from './groups'

/** The kinds of posts. */
export const postKinds = { pictures: 1, video: 2, link: 3 }

interface TypeObj {
  name: string
  type: number
}
export const types: TypeObj[] = [
  { name: '图文', type: postKinds.pictures },
  { name: '视频', type: postKinds.video },
  { name: '链接', type: postKinds.link },
]

export interface TimeLineFilter {
  name: string
  type: TypeObj | null
  startTime: string
  endTime: string
  group: TimeLineGroupEntity | null
}

export const emptyFilter: TimeLineFilter = { name: '', type: null, startTime: '', endTime: '', group: null }

export const paramsOf = ({ name, type, startTime, endTime, group }: TimeLineFilter) => ({
  momentsGroupId: group?.id ?? null,
  name,
  momentsType: type?.type ?? null,
  startTime: startTime || null,
  endTime: endTime || null,
})

import type { ValuesOf } from '../../ui/forms/Field'
import { choice, hiddenField, period, text } from '../../ui/forms/fields'
import { showPickerModal } from '../../ui/sheets/showPickerModal'
import type { TimeLineGroupEntity } from './groups'

/** The values of `momentsType`. */
export const postKinds = { pictures: 1, video: 2, link: 3 }

interface PostType {
  name: string
  type: number
}
const postTypes: PostType[] = [
  { name: '图文', type: postKinds.pictures },
  { name: '视频', type: postKinds.video },
  { name: '链接', type: postKinds.link },
]

function chooseType(chosen: PostType | null) {
  const items = postTypes.map((type) => ({ ...type, categoryName: type.name }))
  return showPickerModal(items, { title: '请选择类型', index: postTypes.findIndex(({ type }) => type === chosen?.type) })
}

export const timeLineFilter = {
  name: text('关键字', { hint: '请输入名称', keyboardType: 'search', clears: true }),
  type: choice('选择类型', chooseType, { hint: '请选择类型', show: ({ name }) => name }),
  published: period('发布时间', { isStacked: true }),
  group: hiddenField<TimeLineGroupEntity | null>(null),
}

export const timeLineParams = ({ name, type, published, group }: ValuesOf<typeof timeLineFilter>) => ({
  momentsGroupId: group?.id ?? null,
  name,
  momentsType: type?.type ?? null,
  startTime: published.from || null,
  endTime: published.to || null,
})

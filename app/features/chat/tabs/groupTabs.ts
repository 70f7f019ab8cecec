import type { Conversation } from '../../../platform/chat'
import { isConsultation, isHiddenGroup, isInternal, isServiceExpired } from '../shared/groupMarks'

type ListedGroup = Pick<Conversation, 'faceUrl' | 'groupID'>

const isService = (group: ListedGroup) => !isConsultation(group) && !isInternal(group)

/** The filter of each tab. `backlog` has the ids of the user's to-do groups, or is null until they are loaded. */
const filters = {
  服务中: (group: ListedGroup) => isService(group) && !isServiceExpired(group),
  已过期: (group: ListedGroup) => isService(group) && isServiceExpired(group),
  待办: ({ groupID }: ListedGroup, backlog: Set<string | null> | null) => backlog?.has(groupID) ?? true,
  咨询: isConsultation,
  内部群: isInternal,
}
export type GroupTab = keyof typeof filters
export const groupTabs = Object.keys(filters) as GroupTab[]

/** A group without a picture is on every tab, because only the picture's URL tells its kind. */
export function isOnTab(group: ListedGroup, tab: GroupTab, backlog: Set<string | null> | null): boolean {
  if (!group.faceUrl) return true
  return !isHiddenGroup(group) && filters[tab](group, backlog)
}

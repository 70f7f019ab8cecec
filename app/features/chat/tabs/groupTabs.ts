import type { Conversation } from '../../../platform/chat'
import { isConsultation, isInternal, isNeverListed, isServiceExpired } from '../shared/groupMarks'

type Listed = Pick<Conversation, 'faceUrl' | 'groupID'>

const isService = (group: Listed) => !isConsultation(group) && !isInternal(group)

/** What each tab above the groups keeps; `backlog` holds the user's to-do groups, once they are known. */
const holds = {
  服务中: (group: Listed) => isService(group) && !isServiceExpired(group),
  已过期: (group: Listed) => isService(group) && isServiceExpired(group),
  待办: ({ groupID }: Listed, backlog: Set<string | null> | null) => backlog?.has(groupID) ?? true,
  咨询: isConsultation,
  内部群: isInternal,
}
export type GroupTab = keyof typeof holds
export const groupTabs = Object.keys(holds) as GroupTab[]

/** A group without a picture says nothing of its kind, so it is on every tab. */
export function isOnTab(group: Listed, tab: GroupTab, backlog: Set<string | null> | null): boolean {
  if (!group.faceUrl) return true
  return !isNeverListed(group) && holds[tab](group, backlog)
}

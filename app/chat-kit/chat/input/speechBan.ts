import { Role } from '../../../platform/chat'
import type { KitGroup } from '../../models/KitGroup'

/** Why the user may not write in a group, in the words that stand in place of the input. */
export function speechBanIn(group: KitGroup | null): string {
  if (!group) return ''
  const { isGroupExist, isNotAMember, self, groupInfo } = group
  if (!isGroupExist) return '群组不存在'
  if (isNotAMember) return '您不是群成员'
  if ((self?.role ?? groupInfo?.role ?? Role.none) >= Role.administrator) return ''
  if (groupInfo?.isAllMuted) return '全员禁言中'
  return self && group.isMuted(self) ? '您被禁言' : ''
}

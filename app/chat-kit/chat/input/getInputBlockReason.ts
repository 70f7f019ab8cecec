import { Role } from '../../../platform/chat'
import type { KitGroup } from '../../models/KitGroup'

/** Returns why the user may not write in a group, as a text to show in place of the input, or '' if writing is allowed. */
export function getInputBlockReason(group: KitGroup | null): string {
  if (!group) return ''
  const { isGroupExist, isNotAMember, self, groupInfo } = group
  if (!isGroupExist) return '群组不存在'
  if (isNotAMember) return '您不是群成员'
  if ((self?.role ?? groupInfo?.role ?? Role.none) >= Role.administrator) return ''
  if (groupInfo?.isAllMuted) return '全员禁言中'
  return self && group.isMuted(self) ? '您被禁言' : ''
}

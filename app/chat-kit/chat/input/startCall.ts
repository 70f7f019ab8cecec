import { audio } from '../../../platform/audio'
import { chat } from '../../../platform/chat'
import { askPermission } from '../../../ui/permissions/askPermission'
import { succeededOrShowError } from '../../core/responses'
import { chooseCallMembers } from '../../group/members/chooseCallMembers'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'

/** Calls the other side of a single chat, or the members of the group whom the user chooses. */
export async function startCall({ group, history: { peer } }: KitChatSeparateViewModel, type: 'audio' | 'video') {
  if (type === 'video' && !(await askPermission('camera'))) return
  if (!(await askPermission('microphone'))) return
  const userIDs = group ? await chooseCallMembers(group) : [peer.userID]
  if (!userIDs) return
  audio.silence()
  succeededOrShowError(await chat.calls.call({ type, userIDs, groupID: peer.groupID }))
}

import { AppEvent, ImRefresh, RefreshContractSure } from '../../core/events'
import { GroupTip, type Message, systemAccount } from '../../platform/chat'
import { NotificationHelper } from '../push/NotificationHelper'
import { readJsonObject } from '../readJsonObject'

/** A user has joined a group. A request to join may be settled by that. */
export const GroupMemberJoined = new AppEvent<{ groupID: string }>()

const serviceRefreshType = 0

/** Handles new messages that concern the whole app, whichever page is open. */
export function handleNewMessage({ sender, customElem, groupTipsElem }: Message) {
  if (groupTipsElem?.type === GroupTip.joined) GroupMemberJoined.fire({ groupID: groupTipsElem.groupID })
  const data = readJsonObject(customElem?.data)
  if (!data) return
  if (data.msgBizType === serviceRefreshType) ImRefresh.fire('serviceImRefresh')
  if (data.businessID === 'ContractElem') RefreshContractSure.fire('refresh')
  // Anyone who shares a chat with the user can forge this data, so only the system account may show notifications.
  if (data.type === 'serviceLog' && sender === systemAccount) void NotificationHelper.showNotification(data.content, data.title)
}

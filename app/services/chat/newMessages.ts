import { AppEvent, ImRefresh, RefreshContractSure } from '../../core/events'
import { GroupTip, type Message, systemAccount } from '../../platform/chat'
import { NotificationHelper } from '../push/NotificationHelper'
import { readObject } from '../readObject'

/** Somebody has come into a group: one join request less may wait there. */
export const GroupMemberJoined = new AppEvent<{ groupID: string }>()

const refreshOfServices = 0

/** What a new message asks of the app, whichever page is open. */
export function followMessage({ sender, customElem, groupTipsElem }: Message) {
  if (groupTipsElem?.type === GroupTip.joined) GroupMemberJoined.fire({ groupID: groupTipsElem.groupID })
  const data = readObject(customElem?.data)
  if (!data) return
  if (data.msgBizType === refreshOfServices) ImRefresh.fire('serviceImRefresh')
  if (data.businessID === 'ContractElem') RefreshContractSure.fire('refresh')
  // Anybody who shares a chat with the user can write such data; only the platform's own notices show outside it.
  if (data.type === 'serviceLog' && sender === systemAccount) void NotificationHelper.showNotification(data.content, data.title)
}

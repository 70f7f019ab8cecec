import { newGroupConversation } from '../../../platform/chat'
import type { AllGroupChatRecords } from '../../../records/chatLists'

/** Converts a group from the back end to a conversation. Returns null if the group has no id. */
export const groupConversation = ({ groupId, groupName, avatar }: Pick<AllGroupChatRecords, 'groupId' | 'groupName' | 'avatar'>) =>
  groupId ? newGroupConversation(groupId, { showName: groupName ?? '', faceUrl: avatar ?? '' }) : null

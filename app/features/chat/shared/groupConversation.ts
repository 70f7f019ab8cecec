import { newGroupConversation } from '../../../platform/chat'
import type { AllGroupChatRecords } from '../../../records/chatLists'

/** The chat of a group that the back end has told of; null where it does not say which. */
export const groupConversation = ({ groupId, groupName, avatar }: Pick<AllGroupChatRecords, 'groupId' | 'groupName' | 'avatar'>) =>
  groupId ? newGroupConversation(groupId, { showName: groupName ?? '', faceUrl: avatar ?? '' }) : null

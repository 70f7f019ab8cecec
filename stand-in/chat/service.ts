import { type Content, ElemType, type OfflinePushInfo, type ServiceCalls, type User } from '../../app/platform/chat/protocol'
import type { People } from '../people'
import { addExampleMessages } from './addExampleMessages'
import { applicationCalls, applyToJoin } from './applications'
import { changeCalls } from './changes'
import { validateContent, validateData } from './contents'
import { conversationCalls } from './conversations'
import { deliverMessage, threadFor } from './deliverMessage'
import { Files } from './Files'
import { Gateway } from './Gateway'
import { changeGroup, createGroup, dismissGroup, groupCalls, type NewGroup } from './groups'
import { historyCalls, searchMessages } from './history'
import { addMembers, memberCalls, removeMembers } from './members'
import { postToThread } from './posting'
import { pushCalls } from './push'
import { receiptCalls } from './receipts'
import { seed } from './seed'
import { type ChatAccount, ChatState, type StoredGroup } from './state'
import { befriend, blockUser, changeUser, userCalls } from './users'
import { messageOf } from './views'

const week = 7 * 24 * 3600

/** Sender and receiver of a message that the back end sends. */
interface Address {
  from: string
  userID?: string
  groupID?: string
}

/**
 * Creates the chat service with its example users. `filesAt` is the address of the files in messages. Needed only if the service
 * runs on a server, not in the app's page.
 */
export function createChatService(people: People, { filesAt }: { filesAt?: string } = {}) {
  const state = new ChatState(new Files(filesAt))

  /** The functions that handle an account's requests. */
  const callsOf = (me: ChatAccount): ServiceCalls => ({
    ...userCalls(state, me),
    ...conversationCalls(state, me),
    ...groupCalls(state, me),
    ...memberCalls(state, me),
    ...applicationCalls(state, me),
    ...historyCalls(state, me),
    ...changeCalls(state, me),
    ...receiptCalls(state, me),
    ...pushCalls(me),
    deliver: (message) => deliverMessage(state, me, message),
    putFile: state.files.put,
  })
  const gateway = new Gateway(state, callsOf)

  const threadOf = ({ from, userID, groupID }: Address) =>
    groupID ? state.group(groupID).thread : state.singleConversation(state.account(from), userID!).thread

  /** Sends a message in a user's name, and returns it as the sender sees it. */
  const postAs = (address: Address, content: Content, options: { at?: number; cloudCustomData?: string; push?: OfflinePushInfo } = {}) => {
    const message = postToThread(state, { thread: threadOf(address), sender: address.from, content, isFromBackEnd: true, ...options })
    return messageOf(state, state.account(address.from), message)
  }

  seed(state, people)
  return {
    /** Creates a signature, with which the account can log in. */
    signatureFor: (userID: string, seconds = week) => gateway.signatureFor(userID, seconds),
    /** Connects an app that runs in the same page as this service, without a network. */
    connect: gateway.connect,
    /** Accepts a connection over the network. */
    accept: gateway.accept,

    /** Returns the functions that an app can call with this account. They throw a `ChatError` if the account lacks the right. */
    as: (userID: string): ServiceCalls => callsOf(state.account(userID)),

    addUser: (user: User) => void state.addUser(user),
    changeUser: (user: User) => changeUser(state, user),
    /** Makes two users friends. `remarks` are the names that they give each other. null ends the friendship. */
    befriend: (userIDs: [string, string], remarks: [string, string] | null = ['', '']) => befriend(state, userIDs, remarks),
    block: (userID: string, otherID: string, isBlocked: boolean) => blockUser(state, userID, otherID, isBlocked),

    createGroup: (group: NewGroup) => createGroup(state, group),
    changeGroup: (groupID: string, operator: string, values: Partial<Pick<StoredGroup, 'groupName' | 'notification' | 'faceUrl'>>) =>
      changeGroup(state, state.group(groupID), operator, values),
    addToGroup: (groupID: string, operator: string, userIDs: string[]) => addMembers(state, state.group(groupID), operator, userIDs),
    removeFromGroup: (groupID: string, operator: string, userIDs: string[]) =>
      removeMembers(state, state.group(groupID), operator, userIDs),
    dismissGroup: (groupID: string) => dismissGroup(state, state.group(groupID)),
    applyToJoin: (groupID: string, userID: string, reason = '') => applyToJoin(state, state.group(groupID), userID, userID, reason),

    post: postAs,
    /** Posts a message that a user has sent by a request to the back end. Throws a `ChatError` if the user may not write there. */
    postFor(address: Address, content: Content) {
      threadFor(state, state.account(address.from), { receiver: address.userID, groupID: address.groupID })
      return postAs(address, validateContent(content))
    },
    postText: (address: Address, text: string) => postAs(address, { elemType: ElemType.text, textElem: { text } }),
    postCustom: (address: Address, data: object) =>
      postAs(address, { elemType: ElemType.custom, customElem: { data: validateData(JSON.stringify(data)) } }),

    /** Finds messages by text, newest first, grouped by conversation. */
    search(userID: string, text: string) {
      const me = state.account(userID)
      return [...me.conversations.values()]
        .map((conversation) => ({ conversationID: conversation.conversationID, matches: searchMessages(me, conversation, [text]) }))
        .filter(({ matches }) => matches.length)
        .map(({ conversationID, matches }) => ({ conversationID, messages: matches.map((message) => messageOf(state, me, message)) }))
    },

    /** Adds `count` example messages to a chat. */
    fill: (address: Address, count: number) => addExampleMessages(state, threadOf(address), count),

    /** Adds a listener, which gets each group whose members have changed. */
    onMembersChanged: state.membersChanged.on,
    /** Adds a listener, which gets the pushes for users whose app is closed. */
    onOfflinePush: state.offlinePushes.on,
    fileOf: (uuid: string) => state.files.get(uuid),
    /** Texts with one of these words are refused. */
    refusedWords: state.refusedWords,
  }
}

export type ChatService = ReturnType<typeof createChatService>

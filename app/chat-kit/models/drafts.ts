import { observable, reaction } from 'mobx'
import { accountStore } from '../../core/account/accountStore'
import { app } from '../../platform/app'
import { type Conversation, chat, groupConversationID, type Message } from '../../platform/chat'
import { readJsonObject } from '../../services/readJsonObject'
import type { KitInputTextFieldController } from '../chat/input/KitInputTextFieldController'
import { account } from '../core/account'
import { dataOf, succeeded } from '../core/responses'

const saveDelayMs = 500

/** The parts of an open chat that `syncDraft` uses. */
interface EditedChat {
  readonly conversation: Conversation
  readonly input: KitInputTextFieldController
  readonly group: { isGroupExist: boolean; isNotAMember: boolean } | null
  repliedMessage: Message | null
}

/** The service stores only the text of a draft. The mentions and the quoted message are stored on this phone. */
interface Draft {
  /** The `state` of the input. */
  state: string
  quoted: Message | null
}

/** The latest draft of each conversation that was edited since the account opened. A draft that was sent or deleted is empty. */
const latestDrafts = observable.map<string, Draft>({}, { deep: false })
account.onChange(() => latestDrafts.clear())

/** Each chat account has its own drafts, because the user's own and the shared ones can chat with the same person. */
const getDraftKey = (userID: string, conversationID: string) => `chat draft ${userID} ${conversationID}`
/** Older builds stored drafts without the account. */
const getOldDraftKey = (conversationID: string) => `chat draft ${conversationID}`

function readDraft(conversationID: string): Draft | null {
  const storedDraft = accountStore.get(getDraftKey(account.userID, conversationID)) ?? accountStore.get(getOldDraftKey(conversationID))
  return latestDrafts.get(conversationID) ?? (readJsonObject(storedDraft) as Draft | null)
}

export function deleteDraft(conversationID: string, userID = account.userID) {
  latestDrafts.delete(conversationID)
  void accountStore.remove(getDraftKey(userID, conversationID))
  void accountStore.remove(getOldDraftKey(conversationID))
}

const sendDraftText = (conversationID: string, text: string) => void chat.setConversationDraft(conversationID, text).then(succeeded)

/**
 * Removes the draft from the conversation list when the user has left a group or the group was dismissed, because the draft can't be
 * sent any more. This phone keeps it.
 */
chat.onGroups({
  membersKicked: (groupID, _operator, members) =>
    members.some(({ userID }) => userID === account.userID) && sendDraftText(groupConversationID(groupID), ''),
  dismissed: (groupID) => sendDraftText(groupConversationID(groupID), ''),
})

/** Restores the draft of a conversation, and stores further changes. Returns a function that stops this. */
export function syncDraft(model: EditedChat): () => void {
  const { input, conversation, group } = model
  const { conversationID } = conversation
  const { userID } = account
  const showDraft = ({ state, quoted }: Draft) => {
    input.state = state
    model.repliedMessage = quoted
  }
  const readInput = () => ({ text: input.text.trim() && input.text, quoted: model.repliedMessage })
  let draft = readDraft(conversationID)
  if (draft) showDraft(draft)

  const hasLeftGroup = () => group !== null && (group.isNotAMember || !group.isGroupExist)
  let savedInput = readInput()
  const storeDraft = () => {
    const text = input.text.trim() && input.text
    const quoted = text ? model.repliedMessage : null
    // The last input may be stored after logging out, when the id is ''.
    const isOtherAccount = account.userID !== userID && account.userID !== ''
    if ((text === savedInput.text && quoted === savedInput.quoted) || isOtherAccount) return
    if (text !== savedInput.text) sendDraftText(conversationID, hasLeftGroup() ? '' : text)
    savedInput = { text, quoted }
    draft = { state: input.state, quoted }
    if (text) void accountStore.set(getDraftKey(userID, conversationID), JSON.stringify(draft))
    else deleteDraft(conversationID, userID)
    latestDrafts.set(conversationID, draft)
  }
  /** The same chat may be open on another page. Applies what was written or sent there. */
  const applyLatestDraft = (latestDraft: Draft | undefined) => {
    if (!latestDraft || latestDraft === draft) return
    draft = latestDraft
    showDraft(latestDraft)
    savedInput = readInput()
  }
  const loadFromService = async () => {
    const { draftText = '' } = (await dataOf(chat.getConversation(conversationID))) ?? {}
    if (!draftText) return
    savedInput.text = draftText
    input.restoreText(draftText)
  }
  // The draft may come from another device. It is requested again, because `conversation` may be outdated.
  if (!draft) void loadFromService()

  const cleanups = [
    reaction(() => input.text, storeDraft, { delay: saveDelayMs }),
    // Without a delay, because a sent text is no draft any more.
    reaction(() => input.isEmpty, storeDraft),
    reaction(() => latestDrafts.get(conversationID), applyLatestDraft),
    reaction(hasLeftGroup, (hasLeft) => hasLeft && sendDraftText(conversationID, '')),
    app.onLeaving(storeDraft),
    storeDraft,
  ]
  return () => {
    for (const cleanUp of cleanups) cleanUp()
  }
}

import { observable, reaction } from 'mobx'
import { accountStore } from '../../core/account/accountStore'
import { app } from '../../platform/app'
import { type Conversation, chat, groupConversationID, type Message } from '../../platform/chat'
import { readObject } from '../../services/readObject'
import type { KitInputTextFieldController } from '../chat/input/KitInputTextFieldController'
import { account } from '../core/account'
import { dataOf, succeeded } from '../core/answers'

const pauseMs = 500

/** An open chat, as far as it is being written in. */
interface Writing {
  readonly conversation: Conversation
  readonly input: KitInputTextFieldController
  readonly group: { isGroupExist: boolean; isNotAMember: boolean } | null
  repliedMessage: Message | null
}

/** The service keeps the words of a draft. Whom they mention and what they answer is kept on this phone. */
interface Draft {
  /** As the input has it. */
  state: string
  quoted: Message | null
}

/** What this run has written last in each conversation, also where it has been sent since. */
const written = observable.map<string, Draft>({}, { deep: false })
account.begin(() => written.clear())

const keyOf = (conversationID: string) => `chat draft ${conversationID}`

function draftIn(conversationID: string): Draft | null {
  return written.get(conversationID) ?? (readObject(accountStore.get(keyOf(conversationID))) as Draft | null)
}

/** A conversation that is deleted takes its draft with it. */
export function forgetDraft(conversationID: string) {
  written.delete(conversationID)
  void accountStore.remove(keyOf(conversationID))
}

const markDraft = (conversationID: string, text: string) => void chat.setConversationDraft(conversationID, text).then(succeeded)

/** Who is out of a group can't send what was written there: the list marks it no more, though it waits for their return. */
chat.onGroups({
  membersKicked: (groupID, _operator, members) =>
    members.some(({ userID }) => userID === account.userID) && markDraft(groupConversationID(groupID), ''),
  dismissed: (groupID) => markDraft(groupConversationID(groupID), ''),
})

/**
 * Brings back what was written in a conversation and not sent, and keeps what is written from now on, until the answer is
 * called.
 */
export function keepDraft(model: Writing): () => void {
  const { input, conversation, group } = model
  const { conversationID } = conversation
  const { userID } = account
  const show = ({ state, quoted }: Draft) => {
    input.state = state
    model.repliedMessage = quoted
  }
  const shown = () => ({ text: input.text.trim() && input.text, quoted: model.repliedMessage })
  let draft = draftIn(conversationID)
  if (draft) show(draft)

  const isOut = () => group !== null && (group.isNotAMember || !group.isGroupExist)
  let kept = shown()
  const keep = () => {
    const text = input.text.trim() && input.text
    const quoted = text ? model.repliedMessage : null
    const isOfOther = account.userID !== userID && account.userID !== '' // the last words may come after the login has gone
    if ((text === kept.text && quoted === kept.quoted) || isOfOther) return
    if (text !== kept.text) markDraft(conversationID, isOut() ? '' : text)
    kept = { text, quoted }
    draft = { state: input.state, quoted }
    if (text) void accountStore.set(keyOf(conversationID), JSON.stringify(draft))
    else forgetDraft(conversationID)
    written.set(conversationID, draft)
  }
  /** The same chat may be open once more, over this one: what is written or sent there is so here too. */
  const follow = (latest: Draft | undefined) => {
    if (!latest || latest === draft) return
    draft = latest
    show(latest)
    kept = shown()
  }
  const bringBack = async () => {
    const { draftText = '' } = (await dataOf(chat.getConversation(conversationID))) ?? {}
    if (!draftText) return
    kept.text = draftText
    input.giveBack(draftText)
  }
  // It may have been written on another phone. Whoever opens the conversation may know it as it was.
  if (!draft) void bringBack()

  const endings = [
    reaction(() => input.text, keep, { delay: pauseMs }),
    // A text that has been sent is no draft any more.
    reaction(() => input.isEmpty, keep),
    reaction(() => written.get(conversationID), follow),
    reaction(isOut, (isOut) => isOut && markDraft(conversationID, '')),
    app.onLeaving(keep),
    keep,
  ]
  return () => {
    for (const end of endings) end()
  }
}

import type { EditorState } from 'lexical'
import { reaction } from 'mobx'
import { app } from '../../../platform/app'
import { type Conversation, chat } from '../../../platform/chat'
import { account } from '../../core/account'
import { dataOf, succeeded } from '../../core/answers'
import type { KitInputTextFieldController } from './KitInputTextFieldController'

const pauseMs = 500

/** What this run has written last in each conversation. The service keeps the words; the mentions among them are only here. */
const written = new Map<string, EditorState>()
account.begin(() => written.clear())

/**
 * Brings back what was written in a conversation and not sent, and keeps what is written from now on, until the answer is
 * called.
 */
export function keepDraft({ conversationID, draftText }: Conversation, input: KitInputTextFieldController): () => void {
  const { userID } = account
  const state = written.get(conversationID)
  if (state) input.state = state
  else if (draftText) input.setText(draftText)
  else void bringBack(conversationID, input)

  let kept = input.text
  const keep = () => {
    const text = input.text.trim() && input.text
    if (text === kept || userID !== account.userID) return
    kept = text
    written.set(conversationID, input.state)
    void chat.setConversationDraft(conversationID, text).then(succeeded)
  }
  const endings = [
    reaction(() => input.text, keep, { delay: pauseMs }),
    // A text that has been sent is no draft any more.
    reaction(() => input.isEmpty, keep),
    app.onLifecycle((lifecycle) => lifecycle === 'paused' && keep()),
    keep,
  ]
  return () => {
    for (const end of endings) end()
  }
}

/** Not everybody who opens a conversation knows what was written there. */
async function bringBack(conversationID: string, input: KitInputTextFieldController) {
  const conversation = await dataOf(chat.getConversation(conversationID))
  if (conversation?.draftText) input.giveBack(conversation.draftText)
}

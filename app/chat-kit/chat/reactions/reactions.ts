import { chat, type Message } from '../../../platform/chat'
import { wait } from '../../../platform/wait'
import { isObject } from '../../../records/mapping'
import { numberMark, readOrdered, writeOrdered } from '../../../records/orderedJson'
import { account } from '../../core/account'
import { succeeded } from '../../core/responses'
import { chatGlobalModel } from '../../models/KitChatGlobalModel'

/** Maps the code point of each emoji to the ids of the users who have added it, the latest first. */
type Reactions = ReadonlyMap<number, string[]>

const idsIn = (value: unknown) => (Array.isArray(value) ? value.filter((id): id is string => typeof id === 'string') : [])

export function reactionsOf({ cloudCustomData }: Pick<Message, 'cloudCustomData'>): Reactions {
  if (!cloudCustomData.includes('messageReaction')) return new Map()
  const { messageReaction } = readOrdered(cloudCustomData)
  if (!isObject(messageReaction)) return new Map()
  const entries = Object.entries(messageReaction).map(([key, value]) => [Number(key.replace(numberMark, '')), idsIn(value)] as const)
  return new Map(entries.filter(([code, userIDs]) => userIDs.length > 0 && Number.isInteger(code) && code > 0 && code <= 0x10ffff))
}

/** Adds or removes a user's reaction in the data of a message. All other data is kept. */
export function withReaction(cloudCustomData: string, code: number, userID: string, isOn: boolean): string {
  const data = readOrdered(cloudCustomData)
  const reactions = isObject(data.messageReaction) ? data.messageReaction : {}
  const key = `${numberMark}${code}`
  const otherUserIDs = idsIn(reactions[key]).filter((id) => id !== userID)
  return writeOrdered({ ...data, messageReaction: { ...reactions, [key]: isOn ? [userID, ...otherUserIDs] : otherUserIDs } })
}

const maxAttempts = 5
const retryDelayMs = 50

/** The user's latest choice by message and emoji, while requests for it are pending. */
const choices = new Map<string, boolean>()

const hasReacted = (message: Message, code: number) => reactionsOf(message).get(code)?.includes(account.userID) ?? false

/**
 * Adds or removes the user's reaction. The message changes at once, and changes back if the chat service refuses all attempts.
 * After several quick taps, each request sends the latest choice, so that the requests can't undo each other.
 */
export async function toggleReaction(msgID: string, code: number) {
  const message = chatGlobalModel.messages.get(msgID)
  if (!message) return
  const key = `${msgID} ${code}`
  let acceptedChoice = hasReacted(message, code)
  const isPending = choices.has(key)
  choices.set(key, !acceptedChoice)
  showReaction(msgID, code, !acceptedChoice)
  if (isPending) return
  let refusals = 0
  while (refusals < maxAttempts && choices.get(key) !== acceptedChoice) {
    if (refusals > 0) await wait(retryDelayMs)
    const choice = choices.get(key)!
    if (await sendReaction(msgID, code, choice)) {
      acceptedChoice = choice
      refusals = 0
    } else refusals++
  }
  choices.delete(key)
  showReaction(msgID, code, acceptedChoice)
}

function showReaction(msgID: string, code: number, isOn: boolean) {
  const message = chatGlobalModel.messages.get(msgID)
  if (!message || hasReacted(message, code) === isOn) return
  chatGlobalModel.edit(msgID, { cloudCustomData: withReaction(message.cloudCustomData, code, account.userID, isOn) })
}

async function sendReaction(msgID: string, code: number, isOn: boolean) {
  const message = chatGlobalModel.messages.get(msgID)
  if (!message) return false
  const cloudCustomData = withReaction(message.cloudCustomData, code, account.userID, isOn)
  return succeeded(await chat.modifyMessage({ ...message, cloudCustomData }))
}

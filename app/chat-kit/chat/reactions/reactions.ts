import { chat, type Message } from '../../../platform/chat'
import { wait } from '../../../platform/wait'
import { isObject } from '../../../records/mapping'
import { numberMark, readOrdered, writeOrdered } from '../../../records/orderedJson'
import { account } from '../../core/account'
import { succeeded } from '../../core/answers'
import { chatGlobalModel } from '../../models/KitChatGlobalModel'

/** Who has answered with each emoji, given by its code; the latest first. */
type Reactions = ReadonlyMap<number, string[]>

const idsIn = (value: unknown) => (Array.isArray(value) ? value.filter((id): id is string => typeof id === 'string') : [])

export function reactionsOf({ cloudCustomData }: Pick<Message, 'cloudCustomData'>): Reactions {
  if (!cloudCustomData.includes('messageReaction')) return new Map()
  const { messageReaction } = readOrdered(cloudCustomData)
  if (!isObject(messageReaction)) return new Map()
  const codes = Object.entries(messageReaction).map(([key, value]) => [Number(key.replace(numberMark, '')), idsIn(value)] as const)
  return new Map(codes.filter(([code, userIDs]) => userIDs.length > 0 && Number.isInteger(code) && code > 0 && code <= 0x10ffff))
}

/** The data of a message with a user's reaction, or without it; all else in it stays. */
export function withReaction(cloudCustomData: string, code: number, userID: string, isOn: boolean): string {
  const data = readOrdered(cloudCustomData)
  const reactions = isObject(data.messageReaction) ? data.messageReaction : {}
  const key = `${numberMark}${code}`
  const others = idsIn(reactions[key]).filter((id) => id !== userID)
  return writeOrdered({ ...data, messageReaction: { ...reactions, [key]: isOn ? [userID, ...others] : others } })
}

const mostAttempts = 5
const pauseMs = 50

/** What the user wants last, by message and emoji, until the service has answered. */
const wishes = new Map<string, boolean>()

const hasReacted = (message: Message, code: number) => reactionsOf(message).get(code)?.includes(account.userID) ?? false

/**
 * Adds the user's reaction, or takes it back. It shows at once, and is undone when the service refuses it for good. Every
 * attempt asks for what is wanted then, so that none undoes another.
 */
export async function toggleReaction(msgID: string, code: number) {
  const message = chatGlobalModel.messages.get(msgID)
  if (!message) return
  const key = `${msgID} ${code}`
  let accepted = hasReacted(message, code)
  const isUnderWay = wishes.has(key)
  wishes.set(key, !accepted)
  show(msgID, code, !accepted)
  if (isUnderWay) return
  let refusals = 0
  while (refusals < mostAttempts && wishes.get(key) !== accepted) {
    if (refusals > 0) await wait(pauseMs)
    const wish = wishes.get(key)!
    if (await modify(msgID, code, wish)) {
      accepted = wish
      refusals = 0
    } else refusals++
  }
  wishes.delete(key)
  show(msgID, code, accepted)
}

function show(msgID: string, code: number, isOn: boolean) {
  const message = chatGlobalModel.messages.get(msgID)
  if (!message || hasReacted(message, code) === isOn) return
  chatGlobalModel.edit(msgID, { cloudCustomData: withReaction(message.cloudCustomData, code, account.userID, isOn) })
}

async function modify(msgID: string, code: number, isOn: boolean) {
  const message = chatGlobalModel.messages.get(msgID)
  if (!message) return false
  const cloudCustomData = withReaction(message.cloudCustomData, code, account.userID, isOn)
  return succeeded(await chat.modifyMessage({ ...message, cloudCustomData }))
}

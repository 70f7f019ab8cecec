import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'

/** Sends what stands in the input, which comes back where no message can be made of it. */
export async function sendWritten(model: KitChatSeparateViewModel) {
  const { input } = model
  const { state, mentionedIDs } = input
  const text = input.text.trim()
  if (!text) return
  const isMade = model.sendReplyMessage(text, mentionedIDs)
  input.clear()
  if (!(await isMade)) input.state = state
}

/** Peers know the stickers of these packages by their file names, and count them from 1. */
const countedFromOne = /^assets\/custom_face_resource\/435[012]\/([^/@]*)/

export function sendSticker(model: KitChatSeparateViewModel, index: number, path: string) {
  const name = countedFromOne.exec(path)?.[1]
  return name === undefined ? model.sendFaceMessage(index, path) : model.sendFaceMessage(index + 1, name)
}

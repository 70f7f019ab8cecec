import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'

/** Sends the text of the input. If the message can't be created, the text is restored. */
export async function sendInputText(model: KitChatSeparateViewModel) {
  const { input } = model
  const { state, mentionedIDs } = input
  const text = input.text.trim()
  if (!text) return
  const creation = model.sendReplyMessage(text, mentionedIDs)
  input.clear()
  if (!(await creation)) input.state = state
}

/** For the stickers in these folders, other apps expect the name without the path, and an index that starts at 1. */
const stickerNamePattern = /^assets\/custom_face_resource\/435[012]\/([^/@]*)/

export function sendSticker(model: KitChatSeparateViewModel, index: number, path: string) {
  const name = stickerNamePattern.exec(path)?.[1]
  return name === undefined ? model.sendFaceMessage(index, path) : model.sendFaceMessage(index + 1, name)
}

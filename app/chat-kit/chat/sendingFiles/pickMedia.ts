import { permissionPrompt } from '../../../core/running/permissionPrompt'
import { permissions } from '../../../platform/permissions'
import { type Picked, pickers } from '../../../platform/pickers'
import { askPermission } from '../../../ui/permissions/askPermission'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'
import { sendFileMessage, sendFilesInOrder, sendImageMessage, sendVideoMessage, toastOnFailure } from './mediaMessages'

const sendPicked = (model: KitChatSeparateViewModel, picked: Picked) =>
  picked.kind === 'video' ? sendVideoMessage(model, picked) : sendImageMessage(model, picked.path)

/** Lets the user take a photo, which can be cropped, or a video, and sends it. */
export const sendFromCamera = (model: KitChatSeparateViewModel) =>
  toastOnFailure(async () => {
    if (!(await askPermission('camera'))) return
    await permissionPrompt.during(permissions.request('microphone')) // without this permission, videos have no sound
    const captured = await pickers.capture({ minSeconds: 1, maxSeconds: 15 })
    if (!captured) return
    const { item, editChosen } = captured
    const path = editChosen && item.kind === 'image' ? await pickers.crop(item.path) : item.path
    await sendFilesInOrder(model, path ? [{ ...item, path }] : [], sendPicked)
  })

/** Lets the user choose pictures and videos, and sends them in the order of choice. */
export const sendFromGallery = (model: KitChatSeparateViewModel, editOnTap?: (item: Picked) => void) =>
  toastOnFailure(async () => {
    if (!(await askPermission('storage'))) return
    await sendFilesInOrder(model, await pickers.gallery({ max: 9, onEdit: editOnTap }), sendPicked)
  })

/** Lets the user choose a file of any kind, and sends it. */
export const sendFromFiles = (model: KitChatSeparateViewModel) =>
  toastOnFailure(async () => {
    await sendFilesInOrder(model, await pickers.documents(), (_, { path, name }) => sendFileMessage(model, path, name))
  })

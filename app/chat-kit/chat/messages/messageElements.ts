import type { ComponentType } from 'react'
import { ElemType, type Message } from '../../../platform/chat'
import { CustomElement } from './custom/CustomElement'
import { FaceElement } from './face/FaceElement'
import { FileElement } from './file/FileElement'
import { GroupTipsElement } from './groupTips/GroupTipsElement'
import { ImageElement } from './image/ImageElement'
import { MergedElement } from './merged/MergedElement'
import { SoundElement } from './sound/SoundElement'
import { TextElement } from './text/TextElement'
import { VideoElement } from './video/VideoElement'

/** The component for the content of each message type. `DefaultMessageRow` draws the avatar, the name and everything else around it. */
export const messageElements: Partial<Record<ElemType, ComponentType<{ message: Message }>>> = {
  [ElemType.text]: TextElement,
  [ElemType.custom]: CustomElement,
  [ElemType.image]: ImageElement,
  [ElemType.sound]: SoundElement,
  [ElemType.video]: VideoElement,
  [ElemType.file]: FileElement,
  [ElemType.face]: FaceElement,
  [ElemType.groupTips]: GroupTipsElement,
  [ElemType.merged]: MergedElement,
}

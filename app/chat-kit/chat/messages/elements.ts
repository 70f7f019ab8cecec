import type { ComponentType } from 'react'
import { ElemType, type Message } from '../../../platform/chat'
import { CustomElement } from './custom/CustomElement'
import { FaceElement } from './face/FaceElement'
import { GroupTipsElement } from './groupTips/GroupTipsElement'
import { MergedElement } from './merged/MergedElement'
import { TextElement } from './text/TextElement'

/** What a message of each kind looks like. The avatar, the name and the marks beside it are the row's. */
export const elements: Partial<Record<ElemType, ComponentType<{ message: Message }>>> = {
  [ElemType.text]: TextElement,
  [ElemType.custom]: CustomElement,
  [ElemType.face]: FaceElement,
  [ElemType.groupTips]: GroupTipsElement,
  [ElemType.merged]: MergedElement,
}

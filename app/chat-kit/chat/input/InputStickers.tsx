import { observer } from 'mobx-react-lite'
import { StickerPanel } from '../../emoji/StickerPanel'
import type { ChatContextValue } from '../ChatContext'
import { sendInputText, sendSticker } from './sendInputText'

interface InputStickersProps {
  chat: ChatContextValue
  /** Called after an emoji was added to the text. */
  onAdded?: () => void
}

/** The sticker panel of the input. The app can replace the chat kit's own. */
export const InputStickers = observer(function InputStickers({ chat: { model, host }, onAdded }: InputStickersProps) {
  const { input } = model
  const actions = {
    addText: (text: string) => {
      input.insert(text)
      onAdded?.()
    },
    deleteText: input.deleteBackward,
    sendTextMessage: () => sendInputText(model),
    sendFaceMessage: (index: number, path: string) => void sendSticker(model, index, path),
  }
  return host.stickerPanelBuilder?.(actions) ?? <StickerPanel {...actions} />
})

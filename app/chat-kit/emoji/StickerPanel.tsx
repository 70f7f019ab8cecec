import { useState } from 'react'
import DeleteIcon from '~icons/ph/backspace'
import { EmojiText } from './EmojiText'
import { emojiTagOf } from './emojiText'
import { type CustomEmojiFaceData, KitStickerConstData } from './KitStickerConstData'
import styles from './StickerPanel.module.css'
import { useAutoRepeat } from './useAutoRepeat'

const { emojiList, defaultEmoji } = KitStickerConstData
const packages = [...emojiList.toReversed(), defaultEmoji]
const isPicture = (item: string) => item.endsWith('.png')

export interface StickerPanelProps {
  /** Background of the selected tab. */
  highlight?: string
  /** Called with the tag or the character of a chosen emoji. */
  addText: (text: string) => void
  /** Called when a sticker is chosen, which is sent as a message of its own. */
  sendFaceMessage?: (index: number, path: string) => void
  deleteText: () => void
  /** Sends the text. Without this callback, the panel has no send button. */
  sendTextMessage?: () => unknown
}

/** The emoji panel, with a tab for each set. The focus stays in the text field. */
export function StickerPanel({ highlight = '#c0e1ff', ...actions }: StickerPanelProps) {
  const { addText, sendFaceMessage, deleteText, sendTextMessage } = actions
  const [chosenIndex, setChosenIndex] = useState(0)
  const shownPackage = packages[chosenIndex]!
  const deleteKey = useAutoRepeat(deleteText)

  const getCellProps = ({ name, isEmoji }: CustomEmojiFaceData, item: string, index: number) => {
    const path = `assets/custom_face_resource/${name}/${item}`
    if (!isEmoji) return { onClick: () => sendFaceMessage?.(index, path), children: <img src={`/${path}`} alt={item} loading="lazy" /> }
    const text = isPicture(item) ? emojiTagOf(item) : item
    return { onClick: () => addText(text), children: <EmojiText text={text} /> }
  }
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only keeps the focus in the text
    <div className={styles.panel} onMouseDown={(event) => event.preventDefault()}>
      <div key={shownPackage.name} className={styles.cells} role="tabpanel">
        {shownPackage.list.map((item, index) => (
          <button key={item} type="button" {...getCellProps(shownPackage, item, index)} />
        ))}
      </div>
      <div className={styles.bar}>
        <div className={styles.tabs} role="tablist">
          {packages.map(({ name, label, icon }, index) => (
            <button
              key={name}
              type="button"
              role="tab"
              aria-label={label}
              aria-selected={index === chosenIndex}
              style={{ background: index === chosenIndex ? highlight : undefined }}
              onClick={() => setChosenIndex(index)}
            >
              <EmojiText text={isPicture(icon) ? emojiTagOf(icon) : icon} />
            </button>
          ))}
        </div>
        <button type="button" className={styles.delete} aria-label="退格" {...deleteKey}>
          <DeleteIcon />
        </button>
        {sendTextMessage && (
          <button type="button" className={styles.send} onClick={() => void sendTextMessage()}>
            发送
          </button>
        )}
      </div>
    </div>
  )
}

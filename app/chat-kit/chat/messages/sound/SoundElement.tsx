import { observer } from 'mobx-react-lite'
import { chat, type Message } from '../../../../platform/chat'
import { chatGlobalModel } from '../../../models/KitChatGlobalModel'
import { useChat } from '../../ChatContext'
import { Bubble } from '../Bubble'
import { useMediaCopies } from '../useMediaCopies'
import styles from './SoundElement.module.css'
import { VoiceIcon } from './VoiceIcon'
import { voicePlayer } from './voicePlayer'

/** Returns the width of the empty space beside the duration, in pixels. It makes longer messages wider, up to a limit. */
export function soundWidth(seconds: number): number {
  if (seconds <= 2) return 32
  return Math.min(160, seconds <= 10 ? 8 * seconds + 16 : 16 * (seconds - 10) + 96)
}

/** A voice message: a tap plays it, another one stops it. */
export const SoundElement = observer(function SoundElement({ message }: { message: Message }) {
  const { model } = useChat()
  const { msgID, isSelf, soundElem, localCustomInt } = message
  useMediaCopies(message)

  const isPlaying = model.currentPlayedMsgId === msgID
  const toggle = () => {
    if (localCustomInt !== 1) {
      chatGlobalModel.edit(msgID, { localCustomInt: 1 })
      void chat.setLocalCustomInt(msgID, 1)
    }
    if (isPlaying) voicePlayer.stop()
    else void voicePlayer.play(message, model)
  }
  const seconds = soundElem?.duration ?? 0
  return (
    <Bubble isSelf={isSelf}>
      <button
        type="button"
        className={styles.voice}
        data-own={isSelf || undefined}
        aria-label={`语音${seconds}秒`}
        aria-pressed={isPlaying}
        onClick={toggle}
      >
        <VoiceIcon isPlaying={isPlaying} />
        <span className={styles.duration}>{isSelf ? `''${seconds} ` : ` ${seconds}''`}</span>
        <span style={{ width: soundWidth(seconds) }} />
      </button>
    </Bubble>
  )
})

import { observer } from 'mobx-react-lite'
import { VoiceIcon } from '../../../../chat-kit/chat/messages/sound/VoiceIcon'
import type { ChatRecordList } from '../../../../records/chatRecords'
import { AudioPlayerUtil } from '../AudioPlayerUtil'
import { recordContentOf } from '../recordContent'
import styles from './RecordVoice.module.css'

/** A longer message is shown wider, up to one minute. */
const calculateWidth = (seconds: number) => 40 + (Math.min(seconds, 60) / 60) * 160

/** A voice message: a tap plays it, another one stops it. */
export const RecordVoice = observer(function RecordVoice({ record }: { record: ChatRecordList }) {
  const { resource } = record
  const seconds = Math.max(0, Number(recordContentOf(record).Second) || 0)
  const isPlaying = AudioPlayerUtil.isPlaying(resource)
  return (
    <button
      type="button"
      className={styles.voice}
      aria-label={`语音${seconds || ''}`}
      aria-pressed={isPlaying}
      onClick={() => (isPlaying ? AudioPlayerUtil.stop() : void AudioPlayerUtil.play(resource ?? ''))}
    >
      <span style={{ width: calculateWidth(seconds) }} />
      <VoiceIcon isPlaying={isPlaying} />
      {seconds > 0 && seconds}
    </button>
  )
})

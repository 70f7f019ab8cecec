import { observer } from 'mobx-react-lite'
import MoreIcon from '~icons/ph/dots-three-bold'
import { timeText } from '../../../../core/helpers/timeText'
import type { VoiceListRecords } from '../../../../records/digitalHuman'
import { ServiceTag } from '../../shared/ServiceTag'
import { PlayButton } from '../../sound/PlayButton'
import type { Playback } from '../../sound/Playback'
import styles from './VoiceCard.module.css'

interface VoiceCardProps {
  voice: VoiceListRecords
  playback: Playback
  onMore: () => void
}

export const VoiceCard = observer(function VoiceCard({ voice, playback, onMore }: VoiceCardProps) {
  const name = voice.voiceName ?? ''
  return (
    <article className={styles.card} aria-label={name}>
      <ServiceTag name={voice.platformServiceName} />
      <b className={styles.name}>{name}</b>
      <time>{timeText(voice.createTime)}</time>
      <footer>
        <PlayButton playback={playback} soundId={voice.id} url={voice.voiceSourceUrl} name={name} />
        <button type="button" className={styles.more} aria-label={`${name}的操作`} onClick={onMore}>
          <MoreIcon />
        </button>
      </footer>
    </article>
  )
})

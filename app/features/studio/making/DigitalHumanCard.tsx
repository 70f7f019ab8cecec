import PlayIcon from '~icons/ph/play-fill'
import AddIcon from '~icons/ph/user-plus-duotone'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { showVideo } from '../shared/showVideo'
import { VideoCover } from '../shared/VideoCover'
import styles from './DigitalHumanCard.module.css'
import { type DigitalHumanChoice, showDigitalHumans } from './showDigitalHumans'

/** The digital human that speaks in the video, with a button to choose another one. */
export function DigitalHumanCard(choice: DigitalHumanChoice) {
  const { chosen: figure } = choice
  const choose = () => showDigitalHumans(choice)
  if (!figure) {
    return (
      <button type="button" className={styles.empty} onClick={choose}>
        <AddIcon />
        选择我的形象
      </button>
    )
  }
  return (
    <section className={styles.card} aria-label={figure.name ?? ''}>
      <div className={styles.picture}>
        <VideoCover cover={figure.videoCover} videoUrl={figure.videoSourceUrl} isWhole />
        <button type="button" aria-label="播放形象视频" onClick={() => showVideo(figure.videoSourceUrl ?? '')}>
          <PlayIcon />
        </button>
      </div>
      <CustomButton text="重新选择" kind="outline" className={styles.again} onTap={choose} />
    </section>
  )
}

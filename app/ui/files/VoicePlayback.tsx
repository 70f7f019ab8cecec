import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { BaseController } from '../../core/BaseController'
import { BasePage } from '../../core/pages/BasePage'
import { useController } from '../../core/pages/NavigatorView'
import { navigator } from '../../core/pages/navigator'
import { type AudioState, audio } from '../../platform/audio'
import { replaceRetiredHost } from '../../services/files/fileHosts'
import { CustomButton } from '../buttons/CustomButton'
import styles from './VoicePlayback.module.css'

class VoicePlaybackController extends BaseController<{ audioPath: string }> {
  @observable accessor audioState: AudioState = 'stopped'
  private readonly player = audio.create()

  override onInit() {
    this.addCleanup(
      this.player.onState((state) => {
        this.audioState = state === 'completed' ? 'stopped' : state
      }),
    )
    void this.play()
  }

  override onClose() {
    void this.player.close()
  }

  /** Ignores failures, because the user can tap the button again. */
  play = () => this.player.play(replaceRetiredHost(this.args.audioPath)).catch(() => {})
  stop = () => this.player.stop()
}

const VoicePlayback = observer(function VoicePlayback() {
  const { audioState, play, stop } = useController(VoicePlaybackController)
  const isPlaying = audioState === 'playing'
  return (
    <BasePage title="播放音频">
      <div className={styles.player}>
        <CustomButton
          text={isPlaying ? '暂停' : '播放'}
          onTap={audioState === 'stopped' ? play : stop}
          style={{ width: 96, flex: 'none' }}
        />
        <span role="status">{isPlaying ? '正在播放。。。' : '已经停止'}</span>
      </div>
    </BasePage>
  )
})

/** Opens a page that plays an audio file, from the web or from the phone. */
export function showVoicePlayback(audioPath: string) {
  navigator.show(<VoicePlayback />, { args: { audioPath } })
}

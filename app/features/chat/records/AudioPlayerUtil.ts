import { observable } from 'mobx'
import { loginSignal } from '../../../core/account/loginSignal'
import { showTextToast } from '../../../core/pages/toast'
import { audio } from '../../../platform/audio'
import { replaceRetiredHost } from '../../../services/files/fileHosts'

/** Plays voice messages of chat records, one at a time. Playback continues after the page closes, until the login ends. */
class RecordPlayer {
  /** URL of the message that is playing or loading. */
  @observable accessor currentUrl: string | null = null
  private readonly player = audio.create()

  constructor() {
    this.player.onState((state) => {
      if (state !== 'playing') this.currentUrl = null
    })
  }

  isPlaying = (url: string | null) => url !== null && url === this.currentUrl

  play = async (url: string) => {
    this.stop()
    loginSignal().addEventListener('abort', this.stop)
    this.currentUrl = url
    await this.player.play(replaceRetiredHost(url)).catch(() => {
      if (this.currentUrl !== url) return
      this.stop()
      showTextToast('语音播放失败')
    })
  }

  stop = () => {
    this.currentUrl = null
    void this.player.stop()
  }
}
export const AudioPlayerUtil = new RecordPlayer()

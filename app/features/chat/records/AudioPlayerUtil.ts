import { observable } from 'mobx'
import { voicePlayer } from '../../../chat-kit/chat/messages/sound/voicePlayer'
import { showTextToast } from '../../../core/toast'
import { type AudioPlayer, audio } from '../../../platform/audio'
import { currentAddress } from '../../../services/files/fileHosts'

/** Plays the voice messages of chat records, one at a time. What is heard goes on when its page is left. */
class RecordPlayer {
  /** The address of what is heard, or about to be. */
  @observable accessor currentUrl: string | null = null
  private player: AudioPlayer | null = null

  isPlaying = (url: string | null) => url !== null && url === this.currentUrl

  play = async (url: string) => {
    voicePlayer.stop()
    this.currentUrl = url
    this.player ??= audio.create()
    await this.player.play(currentAddress(url), this.dispose).catch(() => {
      if (this.currentUrl !== url) return
      this.dispose()
      showTextToast('语音播放失败')
    })
  }

  dispose = () => {
    void this.player?.close()
    this.player = null
    this.currentUrl = null
  }
}
export const AudioPlayerUtil = new RecordPlayer()

import { observable, reaction } from 'mobx'
import type { BaseController } from '../../../core/BaseController'
import { navigator, type Route } from '../../../core/pages/navigator'
import { showTextToast } from '../../../core/pages/toast'
import { type AudioState, audio } from '../../../platform/audio'
import { replaceRetiredHost } from '../../../services/files/fileHosts'

/** Plays one sound at a time for a page. Stops when the page is closed or covered. */
export class Playback {
  /** Identifies the sound that is playing: by the id of a voice, or by the path of a file. */
  @observable accessor playing: unknown = null
  /** Seconds since the sound began. */
  @observable accessor seconds = 0
  private readonly player = audio.create()
  private timer = 0

  constructor(controller: BaseController<any>, page: Route) {
    const stopWatching = reaction(
      () => navigator.topPage === page,
      (isSeen) => isSeen || this.stop(),
    )
    const stopListening = this.player.onState(this.handleState)
    controller.addCleanup(() => {
      stopWatching()
      stopListening()
      this.stop()
    })
  }

  /** Plays a sound, or stops it if it is playing already. */
  toggle = async (soundId: unknown, pathOrUrl: string | null | undefined) => {
    if (this.playing === soundId) return this.stop()
    if (!pathOrUrl) return showTextToast('播放失败')
    const startedPlaying = this.player.play(replaceRetiredHost(pathOrUrl)) // stops the previous sound
    this.playing = soundId
    await startedPlaying.catch(() => {
      this.stop()
      showTextToast('播放失败')
    })
    if (this.playing === soundId && this.player.state === 'stopped') this.reset() // the sound was stopped before it began
  }

  stop = () => {
    void this.player.close()
    this.reset()
  }

  private handleState = (state: AudioState | 'completed') => {
    if (state !== 'playing') return this.reset()
    this.timer = window.setInterval(() => {
      this.seconds++
    }, 1000)
  }

  private reset() {
    clearInterval(this.timer)
    this.playing = null
    this.seconds = 0
  }
}

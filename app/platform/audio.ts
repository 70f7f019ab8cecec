import { files } from './files'
import { Signal } from './signal'

export type AudioState = 'stopped' | 'playing' | 'paused'

/** Starting a sound stops the one that is playing, even if it belongs to another player. */
export class AudioPlayer {
  private static latest: AudioPlayer | null = null
  static silenceAll = () => AudioPlayer.latest?.silence()
  state: AudioState = 'stopped'
  private readonly changed = new Signal<AudioState | 'completed'>()
  onState = this.changed.on
  private readonly element = new Audio()
  /** Changes with every call, so that a sound that loads slowly doesn't start after a newer call. */
  private callNumber = 0

  constructor() {
    this.element.onplaying = () => this.setState('playing')
    this.element.onpause = () => {
      if (this.state === 'playing' && !this.element.ended) this.setState('paused')
    }
  }

  /**
   * Resolves when playback starts, or when a newer call replaces this one. Rejects if the sound can't be played. `onEnd` is
   * called only if the sound plays to its end.
   */
  async play(pathOrUrl: string, onEnd?: () => void) {
    AudioPlayer.silenceAll()
    AudioPlayer.latest = this
    this.silence()
    const callNumber = this.callNumber
    const address = await files.url(pathOrUrl)
    if (callNumber !== this.callNumber) return
    this.element.src = address
    this.element.onended = () => {
      this.setState('stopped')
      this.changed.fire('completed')
      onEnd?.()
    }
    this.element.onerror = () => this.setState('stopped')
    await this.element.play().catch((error) => {
      if (callNumber === this.callNumber) throw error
    })
  }

  async stop() {
    this.silence()
  }

  async close() {
    this.silence()
  }

  private silence() {
    this.callNumber++
    this.element.onerror = null
    this.element.removeAttribute('src')
    this.element.load()
    this.setState('stopped')
  }

  private setState(state: AudioState) {
    if (state === this.state) return
    this.state = state
    this.changed.fire(state)
  }
}

/** When a video with sound starts, the audio that is playing stops. */
document.addEventListener('play', ({ target }) => (target as HTMLMediaElement).muted || AudioPlayer.silenceAll(), true)

export const audio = {
  create: () => new AudioPlayer(),
  /** Stops all audio, for example before a recording or a call. */
  silence: AudioPlayer.silenceAll,
}

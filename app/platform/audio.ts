import { files } from './files'
import { Signal } from './signal'

export type AudioState = 'stopped' | 'playing' | 'paused'

/** Plays one sound at a time: a second one replaces the first, also that of another player. */
export class AudioPlayer {
  private static latest: AudioPlayer | null = null
  static silenceAll = () => AudioPlayer.latest?.silence()
  state: AudioState = 'stopped'
  private readonly changed = new Signal<AudioState | 'completed'>()
  onState = this.changed.on
  private readonly element = new Audio()
  /** Counts what was asked for, so that a sound that is late never plays over a newer wish. */
  private wish = 0

  constructor() {
    this.element.onplaying = () => this.change('playing')
    this.element.onpause = () => {
      if (this.state === 'playing' && !this.element.ended) this.change('paused')
    }
  }

  /** Resolves when it sounds; rejects when it can't be played. `onEnd` is for a sound that was heard out. */
  async play(pathOrUrl: string, onEnd?: () => void) {
    AudioPlayer.silenceAll()
    AudioPlayer.latest = this
    this.silence()
    const wish = this.wish
    const address = await files.url(pathOrUrl)
    if (wish !== this.wish) return
    this.element.src = address
    this.element.onended = () => {
      this.change('stopped')
      this.changed.fire('completed')
      onEnd?.()
    }
    this.element.onerror = () => this.change('stopped')
    await this.element.play().catch((error) => {
      if (wish === this.wish) throw error
    })
  }

  async stop() {
    this.silence()
  }

  async close() {
    this.silence()
  }

  private silence() {
    this.wish++
    this.element.onerror = null
    this.element.removeAttribute('src')
    this.element.load()
    this.change('stopped')
  }

  private change(state: AudioState) {
    if (state === this.state) return
    this.state = state
    this.changed.fire(state)
  }
}

/** A film that sounds replaces it too, wherever it is shown. */
document.addEventListener('play', ({ target }) => (target as HTMLMediaElement).muted || AudioPlayer.silenceAll(), true)

export const audio = {
  create: () => new AudioPlayer(),
  /** For what is to be heard or recorded by itself. */
  silence: AudioPlayer.silenceAll,
}

import { audio } from './audio'
import { files, missingFileUrl } from './files'
import { Signal } from './signal'

export interface VideoState {
  /** In seconds. */
  position: number
  duration: number
  buffering: boolean
  playing: boolean
  /** Empty if there is no error. */
  error: string
}

interface VideoFacts {
  /** Width divided by height. */
  aspect: number
  duration: number
}

const changeEvents = ['play', 'playing', 'pause', 'ended', 'waiting', 'canplay', 'seeked', 'durationchange', 'error']

export class VideoPlayer {
  /** Add it to the page to show the video. */
  readonly element = document.createElement('video')
  /** Resolves when the first frame has loaded. */
  readonly ready: Promise<VideoFacts>
  private readonly changed = new Signal<VideoState>()
  onState = this.changed.on
  private readonly timer: number
  private isDisposed = false

  constructor(pathOrUrl: string) {
    const { element } = this
    element.playsInline = true
    element.preload = 'auto'
    this.ready = new Promise((resolve, reject) => {
      element.onloadeddata = () => resolve({ aspect: element.videoWidth / element.videoHeight || 1, duration: element.duration })
      element.onerror = () => reject(element.error)
    })
    this.ready.catch(() => {}) // `onState` reports the error, too
    for (const eventName of changeEvents) element.addEventListener(eventName, this.fireState)
    this.timer = window.setInterval(() => element.paused || this.fireState(), 100)
    void this.load(pathOrUrl)
  }

  get state(): VideoState {
    const { currentTime, duration, paused, ended, readyState, error } = this.element
    return {
      position: currentTime,
      duration: duration || 0,
      playing: !paused && !ended,
      buffering: !error && readyState < HTMLMediaElement.HAVE_FUTURE_DATA && !ended,
      error: error ? error.message || '视频无法播放' : '',
    }
  }

  /** The video stays paused if the browser requires a touch first. */
  play = () => {
    if (!this.element.muted) audio.silence() // by itself, `audio` notices only videos that are in the page
    return this.element.play().catch(() => {})
  }
  pause = async () => this.element.pause()

  async seek(seconds: number) {
    this.element.currentTime = seconds
  }

  async setSpeed(speed: number) {
    this.element.defaultPlaybackRate = speed
    this.element.playbackRate = speed
  }

  async setLoop(on: boolean) {
    this.element.loop = on
  }

  /** With a parent element as `frame`, its other children, such as controls, are shown, too. */
  enterFullScreen = (frame: Element = this.element) => frame.requestFullscreen()

  /** Resolves to whether the page was in fullscreen mode. */
  async leaveFullScreen(): Promise<boolean> {
    if (!document.fullscreenElement) return false
    await document.exitFullscreen()
    return true
  }

  dispose() {
    this.isDisposed = true
    clearInterval(this.timer)
    for (const eventName of changeEvents) this.element.removeEventListener(eventName, this.fireState)
    this.element.removeAttribute('src')
    this.element.load()
    this.element.remove()
  }

  private async load(pathOrUrl: string) {
    const address = await files.url(pathOrUrl).catch(() => missingFileUrl)
    if (!this.isDisposed) this.element.src = address
  }

  private fireState = () => this.changed.fire(this.state)
}

export const video = {
  create: (pathOrUrl: string) => new VideoPlayer(pathOrUrl),
}

import { addressOf } from './http'
import { Signal } from './signal'

export interface Lesson {
  appId: string | number
  fileId: string
  /** The signature that allows playing. */
  psign: string
  title: string
  autoStart: boolean
}

/** The video service finds a lesson by its id; the stand-in for it looks among the public files. */
function lessonAddress({ appId, fileId, psign }: Lesson, pixels: number) {
  const path = fileId.split('/').map(encodeURIComponent).join('/')
  return addressOf(import.meta.env.VITE_PUBLIC_FILE_HOST + path, { appId, psign, pixels })
}

/** Plays lessons with the browser's own controls. */
export class CoursePlayer {
  /** The picture with its controls, to be placed where the lesson is seen. */
  readonly element = document.createElement('video')
  private readonly started = new Signal()
  private readonly ended = new Signal()
  private readonly progress = new Signal<{ position: number; duration: number }>()
  private startTime = 0
  private pixels = 921_600

  constructor() {
    const { element } = this
    element.controls = true
    element.playsInline = true
    element.onloadedmetadata = () => {
      element.currentTime = this.startTime
      this.startTime = 0
    }
    element.onplaying = () => this.started.fire()
    element.onended = () => this.ended.fire()
    element.ontimeupdate = () => this.progress.fire({ position: element.currentTime, duration: element.duration || 0 })
  }

  async play(lesson: Lesson) {
    this.element.title = lesson.title
    this.element.autoplay = lesson.autoStart
    this.element.src = lessonAddress(lesson, this.pixels)
  }

  /** Where the next lesson begins, in seconds. */
  setStartTime(seconds: number) {
    this.startTime = seconds
  }

  setPreferredPixels(pixels: number) {
    this.pixels = pixels
  }

  isPlaying = () => !this.element.paused && !this.element.ended

  /** Answers whether it was full. */
  async leaveFullScreen(): Promise<boolean> {
    if (document.fullscreenElement !== this.element) return false
    await document.exitFullscreen()
    return true
  }

  release() {
    this.element.removeAttribute('src')
    this.element.load()
    this.element.remove()
  }

  on(handlers: { started?(): void; ended?(): void; progress?(position: number, duration: number): void }) {
    const forget = [
      this.started.on(() => handlers.started?.()),
      this.ended.on(() => handlers.ended?.()),
      this.progress.on(({ position, duration }) => handlers.progress?.(position, duration)),
    ]
    return () => {
      for (const stop of forget) stop()
    }
  }
}

export const courseVideo = {
  create: () => new CoursePlayer(),
}

import { addressOf } from './http'
import { SignalGroup } from './signal'

interface Lesson {
  appId: string | number
  fileId: string
  /** The signature that allows playing. */
  psign: string
  title: string
  autoStart: boolean
}

interface LessonEvents {
  started(): void
  ended(): void
  /** In seconds. */
  progress(position: number, duration: number): void
}

/** The video service finds a lesson by its id; the stand-in for it looks among the public files. */
function lessonAddress({ appId, fileId, psign }: Lesson, pixels: number) {
  const path = fileId.split('/').map(encodeURIComponent).join('/')
  return addressOf(import.meta.env.VITE_PUBLIC_FILE_HOST + path, { appId, psign, pixels })
}

/** Plays lessons with the browser's own controls. */
class CoursePlayer {
  /** The picture with its controls, to be placed where the lesson is seen. */
  readonly element = document.createElement('video')
  private readonly events = new SignalGroup<LessonEvents>()
  on = this.events.on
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
    element.onplaying = () => this.events.fire('started')
    element.onended = () => this.events.fire('ended')
    element.ontimeupdate = () => this.events.fire('progress', element.currentTime, element.duration || 0)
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
}

export const courseVideo = {
  create: () => new CoursePlayer(),
}

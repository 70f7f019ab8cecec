import { observable, observableRef } from 'mobx'
import { courseVideo } from '../../../platform/courseVideo'
import type { VideoPlayer, VideoValue } from '../../../platform/video'
import type { LessonDetailsEntity } from '../../../records/courses'

/** A lesson that was left this close to its end starts from the beginning. */
const endSeconds = 1

/** Plays a lesson from the user's last position, and reports the new ones. */
export class LessonPlayer {
  readonly player: VideoPlayer
  @observableRef accessor value: VideoValue | null = null
  /** Width divided by height, or null until the video has loaded. */
  @observable accessor aspect: number | null = null
  /** The last reported position, in seconds. */
  private lastReported: number

  constructor(
    { appId, fileId, psign, location }: LessonDetailsEntity,
    /** Decides whether the video starts by itself. Called once it can play. */
    mayStart: () => boolean,
    private readonly tell: (location: number) => void,
  ) {
    this.lastReported = location ?? 0
    this.player = courseVideo.create({ appId: appId ?? 0, fileId: fileId ?? '', psign: psign ?? '' })
    this.player.onValue(this.follow)
    void this.prepare(mayStart)
  }

  private async prepare(mayStart: () => boolean) {
    const facts = await this.player.ready.catch(() => null)
    if (!facts) return
    if (this.lastReported < facts.duration - endSeconds) await this.player.seek(this.lastReported)
    this.value = this.player.value
    this.aspect = facts.aspect
    if (mayStart()) await this.player.play()
  }

  private follow = (value: VideoValue) => {
    const hasStopped = this.value?.playing && !value.playing
    this.value = value
    if (hasStopped) this.report()
  }

  report = () => {
    const location = Math.floor(this.player.value.position)
    if (!this.aspect || location === 0 || location === this.lastReported) return
    this.lastReported = location
    this.tell(location)
  }

  close() {
    this.report()
    this.player.dispose()
  }
}

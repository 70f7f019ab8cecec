import { observable, observableRef } from 'mobx'
import { courseVideo } from '../../../platform/courseVideo'
import type { VideoPlayer, VideoState } from '../../../platform/video'
import type { LessonDetailsEntity } from '../../../records/courses'

/** A lesson that was left this close to its end starts from the beginning. */
const endMarginSeconds = 1

/** Plays a lesson from the user's last position, and reports the new ones. */
export class LessonPlayer {
  readonly player: VideoPlayer
  @observableRef accessor state: VideoState | null = null
  /** Width divided by height, or null until the video has loaded. */
  @observable accessor aspect: number | null = null
  /** The last reported position, in seconds. */
  private lastReported: number

  constructor(
    { appId, fileId, psign, location }: LessonDetailsEntity,
    /** Called once the video can play. Returns whether it starts by itself. */
    mayStart: () => boolean,
    private readonly reportPosition: (location: number) => void,
  ) {
    this.lastReported = location ?? 0
    this.player = courseVideo.create({ appId: appId ?? 0, fileId: fileId ?? '', psign: psign ?? '' })
    this.player.onState(this.updateState)
    void this.prepare(mayStart)
  }

  private async prepare(mayStart: () => boolean) {
    const metadata = await this.player.ready.catch(() => null)
    if (!metadata) return
    if (this.lastReported < metadata.duration - endMarginSeconds) await this.player.seek(this.lastReported)
    this.state = this.player.state
    this.aspect = metadata.aspect
    if (mayStart()) await this.player.play()
  }

  private updateState = (state: VideoState) => {
    const hasStopped = this.state?.playing && !state.playing
    this.state = state
    if (hasStopped) this.report()
  }

  report = () => {
    const position = Math.floor(this.player.state.position)
    if (!this.aspect || position === 0 || position === this.lastReported) return
    this.lastReported = position
    this.reportPosition(position)
  }

  close() {
    this.report()
    this.player.dispose()
  }
}

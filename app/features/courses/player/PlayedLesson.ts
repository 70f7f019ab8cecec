import { observable, observableRef } from 'mobx'
import { courseVideo } from '../../../platform/courseVideo'
import type { VideoPlayer, VideoValue } from '../../../platform/video'
import type { LessonDetailsEntity } from '../../../records/courses'

/** So near its end, a lesson has been seen, and begins anew. */
const endSeconds = 1

/** A lesson in the player. It begins where the user has left it, and tells where they are. */
export class PlayedLesson {
  readonly player: VideoPlayer
  @observableRef accessor value: VideoValue | null = null
  /** Its width by its height, once its picture is there. */
  @observable accessor aspect: number | null = null
  /** The second that the back end knows of. */
  private told: number

  constructor(
    { appId, fileId, psign, location }: LessonDetailsEntity,
    /** Asked once it can play. */
    mayStart: () => boolean,
    private readonly tell: (location: number) => void,
  ) {
    this.told = location ?? 0
    this.player = courseVideo.create({ appId: appId ?? 0, fileId: fileId ?? '', psign: psign ?? '' })
    this.player.onValue(this.follow)
    void this.prepare(mayStart)
  }

  private async prepare(mayStart: () => boolean) {
    const facts = await this.player.ready.catch(() => null)
    if (!facts) return
    if (this.told < facts.duration - endSeconds) await this.player.seek(this.told)
    this.value = this.player.value
    this.aspect = facts.aspect
    if (mayStart()) await this.player.play()
  }

  private follow = (value: VideoValue) => {
    const hasStopped = this.value?.playing && !value.playing
    this.value = value
    if (hasStopped) this.report()
  }

  /** Where the user is, unless that is known already. */
  report = () => {
    const location = Math.floor(this.player.value.position)
    if (!this.aspect || location === 0 || location === this.told) return
    this.told = location
    this.tell(location)
  }

  close() {
    this.report()
    this.player.dispose()
  }
}

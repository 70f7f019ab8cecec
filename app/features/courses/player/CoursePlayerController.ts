import { ObservableSet, observable, observableRef, reaction, when } from 'mobx'
import { BaseController, quietly, withoutIndicator } from '../../../core/BaseController'
import { navigator } from '../../../core/pages/navigator'
import { app } from '../../../platform/app'
import { ChapterEntity, type ChapterListLessonList, LessonDetailsEntity } from '../../../records/courses'
import { DownOpenShareTools } from '../../../services/files/DownOpenShareTools'
import { showVoicePlayback } from '../../../ui/files/VoicePlayback'
import { type CourseArgs, CoursePlayerClosed } from '../shared/openCourse'
import { LessonPlayer } from './LessonPlayer'
import { lessonPositions } from './lessonPositions'
import { isAudio, isVideo } from './lessonTexts'

const reportIntervalMs = 5000

export class CoursePlayerController extends BaseController<CourseArgs> {
  /** The chapters and lessons, with the user's progress in each lesson. */
  readonly course = this.remoteValue(ChapterEntity, '/appapi/course/getList', {
    method: 'get',
    getParams: () => ({ courseId: this.args.courseId }),
    ...withoutIndicator,
  })
  /** Indexes of the expanded chapters. */
  readonly expandedChapters = new ObservableSet<number>()
  @observable accessor lessonId: CourseArgs['lessonId'] = null
  @observableRef accessor lessonPlayer: LessonPlayer | null = null
  /** Whether the current lesson failed to load. */
  @observable accessor hasFailed = false
  private loadCount = 0

  override onInit() {
    void app.wakeLock.acquire()
    const timer = setInterval(() => this.lessonPlayer?.report(), reportIntervalMs)
    this.addCleanup(() => clearInterval(timer))
    this.addCleanup(
      reaction(
        () => this.isOnTop,
        (isSeen) => isSeen || void this.lessonPlayer?.player.pause(),
      ),
    )
    this.route.onBack = () => void this.stepBack()
    this.addCleanup(when(() => this.course.isLoaded, this.selectFirstLesson))
  }

  override onClose() {
    this.lessonPlayer?.close()
    void app.wakeLock.release()
    void lessonPositions.send().then(() => CoursePlayerClosed.fire(this.args.courseId))
  }

  private async stepBack() {
    if (!(await this.lessonPlayer?.player.leaveFullScreen())) navigator.close(this.route)
  }

  get chapters() {
    return this.course.value?.list ?? []
  }

  get lesson(): ChapterListLessonList | undefined {
    return this.lessons.find(({ lessonId }) => lessonId === this.lessonId)
  }

  private get lessons() {
    return this.chapters.flatMap(({ lessonList }) => lessonList ?? [])
  }

  /** Selects the first lesson to show, once the course has loaded. */
  private selectFirstLesson = () => {
    const firstVideo = this.lessons.find(({ coursewareType }) => isVideo(coursewareType))
    this.lessonId = this.args.lessonId ?? this.course.value?.lastLessonId ?? firstVideo?.lessonId ?? null
    for (const [index, { expanded, lessonList }] of this.chapters.entries())
      if (expanded || lessonList?.some(({ lessonId }) => lessonId === this.lessonId)) this.expandedChapters.add(index)
    if (this.lessonId !== null && isVideo(this.lesson?.coursewareType ?? 4)) void this.play(false)
  }

  toggleChapter = (index: number) => {
    if (!this.expandedChapters.delete(index)) this.expandedChapters.add(index)
  }

  choose = async (lesson: ChapterListLessonList) => {
    if (!isVideo(lesson.coursewareType)) return this.openFile(lesson)
    if (lesson.lessonId === this.lessonId) return
    this.lessonId = lesson.lessonId
    await this.play(true)
  }

  /** Loads the current lesson, or retries after a failure. */
  play = async (startsAtOnce: boolean) => {
    const { lessonId } = this
    const loadNumber = ++this.loadCount
    this.lessonPlayer?.close()
    this.lessonPlayer = null
    this.hasFailed = false
    const details = await this.getDetails(lessonId)
    if (this.isClosed || loadNumber !== this.loadCount) return
    this.hasFailed = !details
    if (!details) return
    const location = lessonPositions.unsavedPosition(lessonId!) ?? details.location
    this.lessonPlayer = new LessonPlayer(
      { ...details, location },
      () => startsAtOnce && this.isOnTop,
      (position) => void this.reportPosition(lessonId!, position),
    )
  }

  /** Reports the position. Unless the video is playing, this also refreshes the progress in the list of lessons. */
  private async reportPosition(lessonId: number | bigint, position: number) {
    await lessonPositions.save(lessonId, position)
    if (!this.isClosed && !this.lessonPlayer?.state?.playing) void this.course.load(quietly)
  }

  private async openFile(lesson: ChapterListLessonList) {
    const details = await this.showLoadingDuring(this.getDetails(lesson.lessonId))
    void this.course.load(quietly)
    if (!details || !this.isOnTop) return
    void this.lessonPlayer?.player.pause()
    const { coursewareType, coursewareUrl, lessonName: fileName } = details
    if (isAudio(coursewareType)) showVoicePlayback(coursewareUrl ?? '')
    else await DownOpenShareTools.downloadOpenShareFile(coursewareUrl ?? '', { operationType: 'open', fileName })
  }

  private async getDetails(lessonId: CourseArgs['lessonId']) {
    return (await this.getRequest(LessonDetailsEntity, '/appapi/course/getLessonDetails', { params: { lessonId }, ...withoutIndicator }))
      .result
  }
}

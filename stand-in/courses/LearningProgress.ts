import type { User } from '../people'
import { formatTime, hoursAgo } from '../shared/times'
import { type Lesson, lessonsOf } from './chapters'
import type { Course } from './courses'

interface Progress {
  course: Course
  lesson: Lesson
  /** Last position in seconds. `furthest` is the furthest position ever reached. */
  location: number
  furthest: number
  isFinished: boolean
  time: string
}

/** 0 not begun, 1 begun, 2 finished. */
export const statusTexts = ['未学习', '学习中', '已学完']
const videosOf = (course: Course) => lessonsOf(course.id).filter(({ kind }) => kind === 'video')
const sumOf = (seconds: number[]) => seconds.reduce((sum, value) => sum + value, 0)
const percent = (part: number, whole: number) => `${Math.floor((part / whole) * 100)}%`

/** The users' progress in all courses. */
export class LearningProgress {
  private readonly progressByUser = new Map<string, Progress[]>()

  constructor(private readonly courses: Course[]) {}

  /** Returns the user's progress, the latest lesson first. Every user starts with some courses begun. */
  private progressOf({ userId }: User): Progress[] {
    const existing = this.progressByUser.get(userId)
    if (existing) return existing
    const exampleProgress = this.courses
      .slice(0, 7)
      .map((course, index) => this.createProgress(course, index % 3, 12 + index * 11, hoursAgo(3 + index * 20)))
    this.progressByUser.set(userId, exampleProgress)
    return exampleProgress
  }

  private createProgress(course: Course, index: number, location: number, time: string): Progress {
    const lesson = lessonsOf(course.id)[index]!
    const furthest = Math.min(location, lesson.seconds)
    return { course, lesson, location: furthest, furthest, isFinished: furthest === lesson.seconds, time }
  }

  find = (user: User, lesson: Lesson) => this.progressOf(user).find((progress) => progress.lesson.id === lesson.id)

  /** Records the user's position in a lesson, in seconds. Lessons without video are finished once opened. */
  report(user: User, course: Course, lesson: Lesson, location = 0) {
    const previousProgress = this.find(user, lesson)
    const otherProgress = this.progressOf(user).filter((progress) => progress !== previousProgress)
    const furthest = Math.max(location, previousProgress?.furthest ?? 0)
    const isFinished = furthest >= lesson.seconds - 1
    this.progressByUser.set(user.userId, [{ course, lesson, location, furthest, isFinished, time: formatTime() }, ...otherProgress])
  }

  /** Returns the video lesson to resume. */
  lastLessonIn = (user: User, course: Course) =>
    this.progressOf(user).find((progress) => progress.course === course && progress.lesson.kind === 'video')?.lesson

  statusOf(user: User, course: Course): number {
    const courseProgress = this.progressOf(user).filter((progress) => progress.course === course)
    if (courseProgress.length === 0) return 0
    return videosOf(course).every((lesson) => courseProgress.some((progress) => progress.lesson.id === lesson.id && progress.isFinished))
      ? 2
      : 1
  }

  /** Returns the watched share of a course in percent. Finished lessons count in full. */
  private rateOf(user: User, course: Course) {
    const videos = videosOf(course)
    const watchedSeconds = videos.map((lesson) => {
      const { isFinished = false, furthest = 0 } = this.find(user, lesson) ?? {}
      return isFinished ? lesson.seconds : furthest
    })
    return percent(sumOf(watchedSeconds), sumOf(videos.map(({ seconds }) => seconds)))
  }

  lessonStatus(user: User, lesson: Lesson) {
    const progress = this.find(user, lesson)
    if (!progress) return { learnStatus: 0, learnRatio: '' }
    return {
      learnStatus: progress.isFinished ? 2 : 1,
      learnRatio: progress.isFinished ? '100%' : percent(progress.furthest, lesson.seconds),
    }
  }

  /** Returns each begun course once, with the video lesson to resume. */
  records(user: User, status: string) {
    const listedCourses = new Set<Course>()
    return this.progressOf(user)
      .filter(({ lesson }) => lesson.kind === 'video')
      .filter(
        ({ course }) =>
          !listedCourses.has(course) && listedCourses.add(course) && (!status || String(this.statusOf(user, course)) === status),
      )
      .map(({ course, lesson, time }) => ({
        id: lesson.id,
        courseId: course.id,
        name: course.name,
        courseName: course.name,
        cover: course.cover,
        startTime: time,
        learnStatus: statusTexts[this.statusOf(user, course)],
        learningRate: this.rateOf(user, course),
      }))
  }
}

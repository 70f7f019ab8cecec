import type { User } from '../people'
import { hoursAgo, timeText } from '../shared/times'
import { type Lesson, lessonsOf } from './chapters'
import type { Course } from './courses'

interface Progress {
  course: Course
  lesson: Lesson
  /** Where the user has last been, and how far they have ever come, in seconds. */
  location: number
  furthest: number
  isFinished: boolean
  time: string
}

/** 0 not begun, 1 begun, 2 finished. */
export const statusTexts = ['未学习', '学习中', '已学完']
const filmsOf = (course: Course) => lessonsOf(course.id).filter(({ kind }) => kind === 'video')
const sumOf = (seconds: number[]) => seconds.reduce((sum, one) => sum + one, 0)
const percent = (part: number, whole: number) => `${Math.floor((part / whole) * 100)}%`

/** What everybody has learnt. */
export class Learning {
  private readonly byUser = new Map<string, Progress[]>()

  constructor(private readonly courses: Course[]) {}

  /** The latest first. Who opens the app for the first time has begun some courses elsewhere. */
  private of({ userId }: User): Progress[] {
    const known = this.byUser.get(userId)
    if (known) return known
    const begun = this.courses
      .slice(0, 7)
      .map((course, index) => this.progressIn(course, index % 3, 12 + index * 11, hoursAgo(3 + index * 20)))
    this.byUser.set(userId, begun)
    return begun
  }

  private progressIn(course: Course, place: number, location: number, time: string): Progress {
    const lesson = lessonsOf(course.id)[place]!
    const furthest = Math.min(location, lesson.seconds)
    return { course, lesson, location: furthest, furthest, isFinished: furthest === lesson.seconds, time }
  }

  find = (user: User, lesson: Lesson) => this.of(user).find((progress) => progress.lesson.id === lesson.id)

  /** The user is at this second of a lesson. What is read or heard is finished with a look at it. */
  report(user: User, course: Course, lesson: Lesson, location = 0) {
    const before = this.find(user, lesson)
    const others = this.of(user).filter((progress) => progress !== before)
    const furthest = Math.max(location, before?.furthest ?? 0)
    const isFinished = furthest >= lesson.seconds - 1
    this.byUser.set(user.userId, [{ course, lesson, location, furthest, isFinished, time: timeText() }, ...others])
  }

  /** The one to go on with; a document is no place to go on from. */
  lastLessonIn = (user: User, course: Course) =>
    this.of(user).find((progress) => progress.course === course && progress.lesson.kind === 'video')?.lesson

  statusOf(user: User, course: Course): number {
    const own = this.of(user).filter((progress) => progress.course === course)
    if (own.length === 0) return 0
    return filmsOf(course).every((lesson) => own.some((progress) => progress.lesson.id === lesson.id && progress.isFinished)) ? 2 : 1
  }

  /** How much the user has seen of a course. It is all once the course is finished. */
  private rateOf(user: User, course: Course) {
    const films = filmsOf(course)
    const seen = films.map((lesson) => {
      const { isFinished = false, furthest = 0 } = this.find(user, lesson) ?? {}
      return isFinished ? lesson.seconds : furthest
    })
    return percent(sumOf(seen), sumOf(films.map(({ seconds }) => seconds)))
  }

  lessonStatus(user: User, lesson: Lesson) {
    const progress = this.find(user, lesson)
    if (!progress) return { learnStatus: 0, learnRatio: '' }
    return {
      learnStatus: progress.isFinished ? 2 : 1,
      learnRatio: progress.isFinished ? '100%' : percent(progress.furthest, lesson.seconds),
    }
  }

  /** Each course once, with the lesson to go on with. */
  records(user: User, status: string) {
    const seen = new Set<Course>()
    return this.of(user)
      .filter(({ lesson }) => lesson.kind === 'video')
      .filter(({ course }) => !seen.has(course) && seen.add(course) && (!status || String(this.statusOf(user, course)) === status))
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

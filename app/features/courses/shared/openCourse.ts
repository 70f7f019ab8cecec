import { AppEvent } from '../../../core/events'
import { pushNamed } from '../../../core/pages/navigator'
import type { CourseRows } from '../../../records/courses'

/** The player was left, and the back end knows how far the user has come in this course. */
export const CourseLeft = new AppEvent<number | bigint | null>()

export interface CourseArgs {
  courseId: number | bigint | null
  /** The lesson to begin with; else the one that the user has learnt last. */
  lessonId?: number | bigint | null
  title: string | null
}

const play = (args: CourseArgs) => void pushNamed('/coursePlayer', { args })

export const openCourse = ({ id, name }: CourseRows) => play({ courseId: id, title: name })

/** Goes on with the lesson of a learning record. */
export const openRecord = ({ courseId, id, courseName }: CourseRows) => play({ courseId, lessonId: id, title: courseName })

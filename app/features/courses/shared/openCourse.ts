import { AppEvent } from '../../../core/events'
import { pushNamed } from '../../../core/pages/navigator'
import type { CourseRows } from '../../../records/courses'

/** Fires after a course's player has closed and has reported the progress. The value is the course's id. */
export const CoursePlayerClosed = new AppEvent<number | bigint | null>()

export interface CourseArgs {
  courseId: number | bigint | null
  /** The lesson to open. Default: the user's last one. */
  lessonId?: number | bigint | null
  title: string | null
}

const openPlayer = (args: CourseArgs) => void pushNamed('/coursePlayer', { args })

export const openCourse = ({ id, name }: CourseRows) => openPlayer({ courseId: id, title: name })

/** Opens the lesson of a learning record. */
export const openRecord = ({ courseId, id, courseName }: CourseRows) => openPlayer({ courseId, lessonId: id, title: courseName })

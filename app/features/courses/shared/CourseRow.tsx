import type { CourseRows } from '../../../records/courses'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import styles from './CourseRow.module.css'

interface CourseRowProps {
  course: CourseRows
  /** Shown below the name. */
  state: string | null
  onOpen: (course: CourseRows) => void
}

/** A course as a row of a list, with the cover at the left. */
export const CourseRow = ({ course, state, onOpen }: CourseRowProps) => (
  <button type="button" className={styles.row} onClick={() => onOpen(course)}>
    <QLYNetworkImage url={course.cover} width={110} height={70} borderRadius="var(--radius-small)" />
    <span className={styles.texts}>
      <span className={styles.name}>{course.name}</span>
      <span className={styles.state}>{state}</span>
    </span>
  </button>
)

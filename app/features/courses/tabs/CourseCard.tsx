/*
 * Draws one course with its cover, name, progress and date, and opens the player on a tap. Whether
 * a heading precedes it is decided by the controller, so the card needs no knowledge of its
 * neighbours.
 */
import { observer } from 'mobx-react-lite'
import { timeText } from '../../../core/helpers/timeText'
import { useController } from '../../../core/pages/NavigatorView'
import type { CourseRows } from '../../../records/courses'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { openCourse } from '../shared/openCourse'
import styles from './CourseCard.module.css'
import { CourseController } from './CourseController'

/** A course. The first one of each category shows the category's heading above it. */
export const CourseCard = observer(function CourseCard({ course }: { course: CourseRows }) {
  // Looked up by the course object itself, not by its id. A course without an entry gets no
  // heading.
  const count = useController(CourseController).headings.get(course)
  return (
    <div className={styles.place}>
      {count && (
        <h2 className={styles.heading}>
          <strong>{course.categoryName}</strong>共 {count} 课时
        </h2>
      )}
      <button type="button" className={styles.card} onClick={() => openCourse(course)}>
        <QLYNetworkImage url={course.cover} width="100%" className={styles.cover} />
        <span className={styles.name}>{course.name}</span>
        <span className={styles.facts}>
          <span>{course.learnStatus}</span>
          <time>{timeText(course.createTime)}</time>
        </span>
      </button>
    </div>
  )
})

import { observer } from 'mobx-react-lite'
import { StorageManager } from '../../core/account/StorageManager'
import { pushNamed } from '../../core/pages/navigator'
import { showTextToast } from '../../core/pages/toast'
import type { CourseRows } from '../../records/courses'
import { QLYNetworkImage } from '../../ui/images/QLYNetworkImage'
import { CardHead } from './CardHead'
import styles from './LatestCourses.module.css'

/** Without an answer yet, the room that they will take. */
export const LatestCourses = observer(function LatestCourses({ courses }: { courses: CourseRows[] | null }) {
  if (!StorageManager.permissionKeys?.includes('classroom') || courses?.length === 0) return null
  return (
    <section className={styles.card}>
      <button type="button" className={styles.all} onClick={() => void pushNamed('/course')}>
        <CardHead title="高手课堂" />
      </button>
      <ul className={styles.strip}>
        {courses?.map((course) => (
          <li key={String(course.id)}>
            <button type="button" className={styles.course} onClick={() => showTextToast('暂未开放')}>
              <QLYNetworkImage url={course.cover} width={130} height={80} fit="fill" borderRadius="var(--radius)" />
              <span className={styles.name}>{course.name}</span>
            </button>
          </li>
        ))}
      </ul>
    </section>
  )
})

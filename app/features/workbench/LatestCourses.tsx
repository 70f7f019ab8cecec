import { observer } from 'mobx-react-lite'
import { hasPermission } from '../../core/account/hasPermission'
import { pushNamed } from '../../core/pages/navigator'
import type { RemoteValue } from '../../core/remoteValues/RemoteValue'
import type { CourseRows } from '../../records/courses'
import { PictureStrip } from '../../ui/cards/PictureStrip'
import { CardHead } from './CardHead'
import styles from './LatestCourses.module.css'

const openCourse = ({ id, name }: CourseRows) => void pushNamed('/coursePlayer', { args: { courseId: id, title: name } })

/** The latest courses. While they load, an empty card reserves the space. */
export const LatestCourses = observer(function LatestCourses({ courses }: { courses: RemoteValue<CourseRows[]> }) {
  if (!hasPermission('classroom') || !(courses.value?.length || courses.isPending)) return null
  return (
    <section className={styles.card}>
      <button type="button" className={styles.all} onClick={() => void pushNamed('/course')}>
        <CardHead title="高手课堂" />
      </button>
      <PictureStrip items={courses.value} onOpen={openCourse} />
    </section>
  )
})

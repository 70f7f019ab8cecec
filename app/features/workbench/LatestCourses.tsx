import { observer } from 'mobx-react-lite'
import { mayUse } from '../../core/account/mayUse'
import type { SingleAnswer } from '../../core/answers/SingleAnswer'
import { pushNamed } from '../../core/pages/navigator'
import type { CourseRows } from '../../records/courses'
import { PictureStrip } from '../../ui/cards/PictureStrip'
import { CardHead } from './CardHead'
import styles from './LatestCourses.module.css'

const openCourse = ({ id, name }: CourseRows) => void pushNamed('/coursePlayer', { args: { courseId: id, title: name } })

/** The latest courses. While they load, the card keeps its place. */
export const LatestCourses = observer(function LatestCourses({ courses }: { courses: SingleAnswer<CourseRows[]> }) {
  if (!mayUse('classroom') || !(courses.value?.length || courses.isComing)) return null
  return (
    <section className={styles.card}>
      <button type="button" className={styles.all} onClick={() => void pushNamed('/course')}>
        <CardHead title="高手课堂" />
      </button>
      <PictureStrip items={courses.value} onOpen={openCourse} />
    </section>
  )
})

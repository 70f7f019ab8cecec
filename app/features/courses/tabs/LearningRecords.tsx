import { observer } from 'mobx-react-lite'
import OpenIcon from '~icons/ph/caret-right-bold'
import PlayIcon from '~icons/ph/play-fill'
import { useController } from '../../../core/pages/NavigatorView'
import { pushNamed } from '../../../core/pages/navigator'
import { PictureStrip } from '../../../ui/cards/PictureStrip'
import { openRecord } from '../shared/openCourse'
import { CourseController } from './CourseController'
import styles from './LearningRecords.module.css'

/** The last watched lesson of each course. */
export const LearningRecords = observer(function LearningRecords() {
  const { rows } = useController(CourseController).learningRecords
  if (rows.length === 0) return null
  return (
    <section className={styles.card}>
      <button type="button" className={styles.all} onClick={() => void pushNamed('/learningRecords')}>
        <strong>全部学习记录</strong>
        <span>
          全部
          <OpenIcon />
        </span>
      </button>
      <PictureStrip items={rows} mark={<PlayIcon />} onOpen={openRecord} />
    </section>
  )
})

/*
 * Shows one lesson of the course list as a button with its kind, numbered name and progress. The
 * page's controller supplies the current lesson and receives the tap, so the row keeps no state
 * and is redrawn when another lesson becomes current.
 */
import { observer } from 'mobx-react-lite'
import { useController } from '../../../core/pages/NavigatorView'
import type { ChapterListLessonList } from '../../../records/courses'
import { CoursePlayerController } from './CoursePlayerController'
import styles from './LessonRow.module.css'
import { canOpenLesson, isVideo, kindText, statusText } from './lessonTexts'

export const LessonRow = observer(function LessonRow({ lesson, number }: { lesson: ChapterListLessonList; number: number }) {
  const controller = useController(CoursePlayerController)
  const { coursewareType, duration, lessonId, lessonName } = lesson
  // For other lessons aria-current is left out instead of being written as false. Kinds outside 1
  // to 4, including null, give a disabled row.
  return (
    <button
      type="button"
      className={styles.lesson}
      aria-current={lessonId === controller.lessonId || undefined}
      disabled={!canOpenLesson(coursewareType)}
      onClick={() => void controller.choose(lesson)}
    >
      <span className={styles.kind}>{kindText(coursewareType)}</span>
      <span className={styles.texts}>
        <span className={styles.name}>{`${number} .  ${lessonName ?? ''}`}</span>
        <span className={styles.facts}>
          {isVideo(coursewareType) && <span>时长 {duration}</span>}
          <span>{statusText(lesson)}</span>
        </span>
      </span>
    </button>
  )
})

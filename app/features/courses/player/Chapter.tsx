import { observer } from 'mobx-react-lite'
import DownIcon from '~icons/ph/caret-down'
import { useController } from '../../../core/pages/NavigatorView'
import type { ChapterList } from '../../../records/courses'
import styles from './Chapter.module.css'
import { CoursePlayerController } from './CoursePlayerController'
import { LessonRow } from './LessonRow'

/** A chapter whose lessons can be collapsed. Lessons without a chapter (`isChapter` 0) are always visible. */
export const Chapter = observer(function Chapter({ chapter, index: chapterIndex }: { chapter: ChapterList; index: number }) {
  const { expandedChapters, toggleChapter } = useController(CoursePlayerController)
  const { isChapter, chapterName, lessonList } = chapter
  const isOpen = isChapter === 0 || expandedChapters.has(chapterIndex)
  return (
    <section>
      {isChapter !== 0 && (
        <button type="button" className={styles.heading} aria-expanded={isOpen} onClick={() => toggleChapter(chapterIndex)}>
          <span className={styles.name}>{chapterName}</span>
          <DownIcon />
        </button>
      )}
      {isOpen && lessonList?.map((lesson, index) => <LessonRow key={lesson.lessonId} lesson={lesson} number={lesson.sort ?? index + 1} />)}
    </section>
  )
})

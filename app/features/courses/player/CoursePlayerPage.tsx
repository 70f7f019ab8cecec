import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { DataPlaceholder } from '../../../ui/lists/DataPlaceholder'
import { Chapter } from './Chapter'
import { CoursePlayerController } from './CoursePlayerController'
import styles from './CoursePlayerPage.module.css'
import { PlayerArea } from './PlayerArea'

/** A course: the player of the current lesson, above the list of all lessons. */
export const CoursePlayerPage = observer(function CoursePlayerPage() {
  const { args, course, chapters } = useController(CoursePlayerController)
  return (
    <BasePage title={args.title ?? '播放视频'} top={<PlayerArea />} background="var(--surface)">
      <h2 className={styles.heading}>课程目录</h2>
      {chapters.map((chapter, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the chapters never move
        <Chapter key={index} chapter={chapter} index={index} />
      ))}
      {chapters.length === 0 && <DataPlaceholder source={course} rows={5} />}
    </BasePage>
  )
})

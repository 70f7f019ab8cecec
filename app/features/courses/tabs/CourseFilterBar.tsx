import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import DownIcon from '~icons/ph/caret-down-fill'
import { useController } from '../../../core/pages/NavigatorView'
import { TapButton } from '../../../ui/buttons/TapButton'
import { showDropDown } from '../../../ui/sheets/showDropDown'
import { learnStates } from '../shared/learnStates'
import { CourseController } from './CourseController'
import styles from './CourseFilterBar.module.css'
import { showCategoryTree } from './showCategoryTree'

/** Filters the courses of the tab by category and progress. */
export const CourseFilterBar = observer(function CourseFilterBar() {
  const controller = useController(CourseController)
  const { treeCategory, learnState, chooseLearnState } = controller
  const bar = useRef<HTMLDivElement>(null)
  const chooseState = async () => {
    const chosen = await showDropDown('学习状态', learnStates, learnState.name, bar.current!)
    if (chosen) chooseLearnState(chosen)
  }
  return (
    <div ref={bar} className={styles.bar}>
      <span>课程分类</span>
      <TapButton className={styles.choice} aria-haspopup="dialog" onTap={() => showCategoryTree(controller)}>
        <span className={styles.name}>{treeCategory?.categoryName ?? '选择子分类'}</span>
        <DownIcon />
      </TapButton>
      <button type="button" className={styles.choice} aria-haspopup="dialog" onClick={() => void chooseState()}>
        {learnState.name}
        <DownIcon />
      </button>
    </div>
  )
})

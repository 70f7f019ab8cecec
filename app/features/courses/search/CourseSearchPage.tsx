/*
 * Puts a search bar above the list of found courses. The typed text lives in the controller, and a
 * search fills the list there; tapping a row opens the player at the user's last lesson.
 */
import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { SearchBar } from '../../../ui/SearchBar'
import { CourseRow } from '../shared/CourseRow'
import { openCourse } from '../shared/openCourse'
import { CourseSearchController } from './CourseSearchController'

/** Finds courses of all categories by their name. */
export const CourseSearchPage = observer(function CourseSearchPage() {
  const controller = useController(CourseSearchController)
  // The text makes a round trip through the controller, so this read must stay inside the observer
  // for typed letters to appear.
  const search = (
    <SearchBar
      hint="搜索"
      value={controller.searchKey}
      onChange={(text) => (controller.searchKey = text)}
      onSearch={() => void controller.search()}
      autoFocus
    />
  )
  return (
    <BasePage title="搜索课程" top={search}>
      <RefreshableList
        list={controller.courses}
        rowKey={({ id }) => id ?? ''}
        row={(course) => <CourseRow course={course} state={course.learnStatus} onOpen={openCourse} />}
        divided
      />
    </BasePage>
  )
})

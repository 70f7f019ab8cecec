/*
 * Lists learning records with a progress filter in the title bar. Choosing an option makes the
 * controller reload the list, and tapping a row opens the player at that record's lesson.
 */
import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { TitleMenu } from '../../../ui/sheets/TitleMenu'
import { CourseRow } from '../shared/CourseRow'
import { statesOfBegunCourses } from '../shared/learnStates'
import { openRecord } from '../shared/openCourse'
import { AllLearningRecordsController } from './AllLearningRecordsController'

/** The last watched lesson of each course. */
export const AllLearningRecordsPage = observer(function AllLearningRecordsPage() {
  const { records, selectedState, filter } = useController(AllLearningRecordsController)
  // The filter offers no state for courses not yet begun, as those have no records. A record
  // without a rate shows 0%.
  return (
    <BasePage
      title="全部记录"
      right={<TitleMenu label="学习状态" options={statesOfBegunCourses} selected={selectedState.name} onChoose={filter} />}
    >
      <RefreshableList
        list={records}
        rowKey={({ id }) => id ?? ''}
        row={(record) => <CourseRow course={record} state={`进度：${record.learningRate ?? '0%'}`} onOpen={openRecord} />}
        divided
      />
    </BasePage>
  )
})

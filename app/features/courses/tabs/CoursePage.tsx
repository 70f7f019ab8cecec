import { observer } from 'mobx-react-lite'
import SearchIcon from '~icons/ph/magnifying-glass'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { pushNamed } from '../../../core/pages/navigator'
import { TitleButton } from '../../../ui/buttons/TitleButton'
import { NoDataWidget } from '../../../ui/lists/NoDataWidget'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { TabBar } from '../../../ui/tabs/TabBar'
import { ChildCategories } from './ChildCategories'
import { CourseCard } from './CourseCard'
import { CourseController } from './CourseController'
import { CourseFilterBar } from './CourseFilterBar'
import styles from './CoursePage.module.css'
import { LearningRecords } from './LearningRecords'

/** The courses, with a tab for each top category. */
export const CoursePage = observer(function CoursePage() {
  const { tabs, currentTab, courses, selectTab, refresh } = useController(CourseController)
  const title = currentTab ? (
    <TabBar
      className={styles.tabs}
      scrolls
      tabs={tabs.rows.map(({ categoryName }) => categoryName ?? '')}
      index={tabs.rows.findIndex(({ id }) => id === currentTab.id)}
      onChange={selectTab}
    />
  ) : (
    '课程'
  )
  return (
    <BasePage
      title={title}
      label="课程"
      barBackground="#ffffff"
      barColor="var(--text)"
      right={<TitleButton label="搜索" icon={<SearchIcon />} onTap={() => void pushNamed('/courseSearch')} />}
    >
      {currentTab ? (
        <div className={styles.courses}>
          <RefreshableList
            list={courses}
            onRefresh={refresh}
            header={
              <>
                <LearningRecords />
                <CourseFilterBar />
                <ChildCategories />
              </>
            }
            rowKey={({ id }) => id ?? ''}
            row={(course) => <CourseCard course={course} />}
          />
        </div>
      ) : (
        <RefreshableList list={tabs} header={<LearningRecords />} row={() => null} empty={<NoDataWidget />} />
      )}
    </BasePage>
  )
})

import { observer } from 'mobx-react-lite'
import SearchIcon from '~icons/ph/magnifying-glass'
import type { PagedList } from '../../../core/lists/PagedList'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { pushNamed } from '../../../core/pages/navigator'
import type { CourseTabEntity } from '../../../records/courses'
import { FloatingButton, FloatingButtons } from '../../../ui/buttons/FloatingButtons'
import { TitleButton } from '../../../ui/buttons/TitleButton'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { Breadcrumbs } from '../../../ui/paths/Breadcrumbs'
import { CourseRow } from '../shared/CourseRow'
import { openCourse } from '../shared/openCourse'
import { CourseCategoryDetailController } from './CourseCategoryDetailController'
import styles from './CourseCategoryDetailPage.module.css'
import { openCourseCategory } from './openCourseCategory'

/** A category with its subcategories and courses. */
export function CourseCategoryDetailPage() {
  const { args, path, categories, courses, read, goHome } = useController(CourseCategoryDetailController)
  return (
    <BasePage
      title={args?.categoryName ?? '课程'}
      right={<TitleButton label="搜索" icon={<SearchIcon />} onTap={() => void pushNamed('/courseSearch')} />}
      top={<Breadcrumbs levels={path} />}
    >
      <RefreshableList
        list={courses}
        onRefresh={read}
        header={<Categories list={categories} />}
        rowKey={({ id }) => id ?? ''}
        row={(course) => <CourseRow course={course} state={course.learnStatus} onOpen={openCourse} />}
        divided
        end={<div className={styles.roomForButton} />}
      />
      <FloatingButtons>
        <FloatingButton isMain text="回到首页" onTap={goHome} />
      </FloatingButtons>
    </BasePage>
  )
}

const Categories = observer(function Categories({ list }: { list: PagedList<CourseTabEntity, any> }) {
  if (list.rows.length === 0) return null
  return (
    <div className={styles.categories}>
      {list.rows.map((category) => (
        <button key={category.id} type="button" className={styles.category} onClick={() => openCourseCategory(category)}>
          <QLYNetworkImage url={category.categoryIcon} width={44} height={44} borderRadius="var(--radius)" />
          <span className={styles.name}>{category.categoryName}</span>
        </button>
      ))}
    </div>
  )
})

import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { AllCourseCategoryController } from './AllCourseCategoryController'
import styles from './AllCourseCategoryPage.module.css'
import { openCourseCategory } from './openCourseCategory'

/** The subcategories of a category. */
export function AllCourseCategoryPage() {
  const { categories } = useController(AllCourseCategoryController)
  return (
    <BasePage title="课程分类">
      <RefreshableList
        list={categories}
        rowKey={({ id }) => id ?? ''}
        row={(category) => (
          <button type="button" className={styles.row} onClick={() => openCourseCategory(category)}>
            <QLYNetworkImage url={category.categoryIcon} width={40} height={40} borderRadius="var(--radius)" />
            <span className={styles.name}>{category.categoryName}</span>
          </button>
        )}
        divided
      />
    </BasePage>
  )
}

/*
 * Shows the subcategories as a column of buttons and marks the chosen one. The rows and the choice
 * belong to the controller shared with the page, so a tap only passes the category on.
 */
import { observer } from 'mobx-react-lite'
import { useController } from '../../../core/pages/NavigatorView'
import styles from './ChildCategories.module.css'
import { CourseController } from './CourseController'

/** The direct subcategories of the tab, in a column beside the courses. */
export const ChildCategories = observer(function ChildCategories() {
  const { childCategories, childCategoryId, chooseChildCategory } = useController(CourseController)
  // Without rows the whole column is left out, so the courses don't sit beside an empty strip.
  if (childCategories.rows.length === 0) return null
  return (
    <div className={styles.place}>
      <nav className={styles.column} aria-label="子分类">
        {childCategories.rows.map((category) => (
          <button
            key={category.id}
            type="button"
            className={styles.category}
            aria-current={category.id === childCategoryId || undefined}
            onClick={() => chooseChildCategory(category)}
          >
            <span className={styles.name}>{category.categoryName}</span>
          </button>
        ))}
      </nav>
    </div>
  )
})

import { observableRef } from 'mobx'
import type { CourseCategoryItemEntity } from '../../../records/courses'
import type { CourseController } from './CourseController'

const containsCategory = (item: CourseCategoryItemEntity, id: CourseCategoryItemEntity['id']): boolean =>
  item.id === id || item.children.some((child) => containsCategory(child, id))

/** The selection in the category tree. The courses are filtered only once the user confirms. */
export class CategoryChoice {
  @observableRef accessor category: CourseCategoryItemEntity | null

  constructor(
    private readonly controller: CourseController,
    readonly tree: CourseCategoryItemEntity[],
  ) {
    this.category = controller.treeCategory
  }

  /** Shows the courses of the selected category, and selects the tab's direct subcategory that contains it. */
  search = () => {
    const { currentTab, childCategoryId } = this.controller
    const topCategory = this.category && this.tree.find((item) => containsCategory(item, this.category!.id))
    return this.controller.showCoursesOf(
      topCategory?.parentId === currentTab?.id ? (topCategory?.id ?? null) : childCategoryId,
      this.category,
    )
  }

  reset = () => this.controller.showCoursesOf(null, null)
}

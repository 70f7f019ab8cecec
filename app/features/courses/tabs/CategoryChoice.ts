import { observableRef } from 'mobx'
import type { CourseCategoryItemEntity } from '../../../records/courses'
import type { CourseController } from './CourseController'

const isWithin = (item: CourseCategoryItemEntity, id: CourseCategoryItemEntity['id']): boolean =>
  item.id === id || item.children.some((child) => isWithin(child, id))

/** What is tapped in the tree of categories counts when the user says so. */
export class CategoryChoice {
  @observableRef accessor category: CourseCategoryItemEntity | null

  constructor(
    private readonly controller: CourseController,
    readonly tree: CourseCategoryItemEntity[],
  ) {
    this.category = controller.treeCategory
  }

  /** Where the tree begins right below the tab, the child category is chosen with what lies in it. */
  search = () => {
    const { currentTab, childCategoryId } = this.controller
    const top = this.category && this.tree.find((item) => isWithin(item, this.category!.id))
    return this.controller.showCoursesOf(top?.parentId === currentTab?.id ? (top?.id ?? null) : childCategoryId, this.category)
  }

  reset = () => this.controller.showCoursesOf(null, null)
}

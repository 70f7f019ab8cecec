import { pushNamed } from '../../../core/pages/navigator'
import type { CourseTabEntity } from '../../../records/courses'

/** Opens the page even if it is open already, because the page of a category leads to its subcategories. */
export const openCourseCategory = (category: CourseTabEntity) =>
  void pushNamed('/courseDetail', { args: category, preventDuplicates: false })

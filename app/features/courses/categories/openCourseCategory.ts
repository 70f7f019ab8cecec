import { pushNamed } from '../../../core/pages/navigator'
import type { CourseTabEntity } from '../../../records/courses'

/** Opens a category on a page of its own, even on top of another category, because categories contain subcategories. */
export const openCourseCategory = (category: CourseTabEntity) =>
  void pushNamed('/courseDetail', { args: category, preventDuplicates: false })

import { pushNamed } from '../../../core/pages/navigator'
import type { CourseTabEntity } from '../../../records/courses'

/** Allows duplicates, because the page of a category opens the pages of its subcategories. */
export const openCourseCategory = (category: CourseTabEntity) =>
  void pushNamed('/courseDetail', { args: category, preventDuplicates: false })

import { pushNamed } from '../../../core/pages/navigator'
import type { CourseTabEntity } from '../../../records/courses'

/** The page of a category opens those of the categories within it. */
export const openCategory = (category: CourseTabEntity) => void pushNamed('/courseDetail', { args: category, preventDuplicates: false })

/*
 * Maps each course path to a function that imports its page on demand, so a page's code is loaded
 * only when needed.
 */
import type { RouteTable } from '../../core/pages/navigator'

/**
 * With satisfies, the table is checked while its exact paths stay known to the type system.
 */
export const courseRoutes = {
  '/course': async () => (await import('./tabs/CoursePage')).CoursePage,
  '/courseCategory': async () => (await import('./categories/AllCourseCategoryPage')).AllCourseCategoryPage,
  '/courseDetail': async () => (await import('./categories/CourseCategoryDetailPage')).CourseCategoryDetailPage,
  '/coursePlayer': async () => (await import('./player/CoursePlayerPage')).CoursePlayerPage,
  '/courseSearch': async () => (await import('./search/CourseSearchPage')).CourseSearchPage,
  '/learningRecords': async () => (await import('./records/AllLearningRecordsPage')).AllLearningRecordsPage,
} satisfies RouteTable

import type { CourseRows } from '../../../records/courses'

/** Returns the first course of each category, with the number of listed courses in that category. */
export function categoryHeadings(courses: readonly CourseRows[]): Map<CourseRows, number> {
  const firstCourses = new Map<string | null, CourseRows>()
  const counts = new Map<CourseRows, number>()
  for (const course of courses) {
    const firstCourse = firstCourses.get(course.categoryName) ?? course
    firstCourses.set(course.categoryName, firstCourse)
    counts.set(firstCourse, (counts.get(firstCourse) ?? 0) + 1)
  }
  return counts
}

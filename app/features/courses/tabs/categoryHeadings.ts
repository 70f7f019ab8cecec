import type { CourseRows } from '../../../records/courses'

/** Returns the first course of each category, with the number of listed courses in that category. */
export function categoryHeadings(courses: readonly CourseRows[]): Map<CourseRows, number> {
  const firsts = new Map<string | null, CourseRows>()
  const counts = new Map<CourseRows, number>()
  for (const course of courses) {
    const first = firsts.get(course.categoryName) ?? course
    firsts.set(course.categoryName, first)
    counts.set(first, (counts.get(first) ?? 0) + 1)
  }
  return counts
}

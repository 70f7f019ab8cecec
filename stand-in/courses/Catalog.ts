/*
 * Builds the category tree, the courses filed under it and the store of progress, and looks all of
 * them up by ids that may arrive as strings or numbers.
 */
import { requireFound } from '../shared/refusals'
import { type CourseCategory, readCategories } from './categories'
import { courseIdOf, lessonsOf } from './chapters'
import { createExampleCourses } from './courses'
import { LearningProgress } from './LearningProgress'

const withSubcategories = (category: CourseCategory): CourseCategory[] => [category, ...category.children.flatMap(withSubcategories)]

/** Categories and courses, and the users' progress. */
export class Catalog {
  readonly categories = readCategories()
  /**
   * The order of these fields matters: courses hold these very category objects, which coursesIn
   * compares by identity, and the progress store starts from the same courses.
   */
  readonly courses = createExampleCourses(this.categories)
  readonly progress = new LearningProgress(this.courses)

  category = (id: unknown) => this.categories.find((category) => String(category.id) === String(id))
  course = (id: unknown) => this.courses.find((course) => String(course.id) === String(id))
  lesson(id: unknown) {
    const reason = '课时不存在或已下架'
    // The lesson id contains the course id: 60013 leads to course 6001, and only that course's
    // lessons are then searched.
    const course = requireFound(this.course(courseIdOf(id)), reason)
    const lesson = lessonsOf(course.id).find((candidate) => String(candidate.id) === String(id))
    return { course, lesson: requireFound(lesson, reason) }
  }

  /** Includes the courses of subcategories. */
  coursesIn(category: CourseCategory) {
    const wantedCategories = new Set(withSubcategories(category))
    return this.courses.filter((course) => wantedCategories.has(course.category))
  }
}

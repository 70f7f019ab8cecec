/*
 * Answers the app's requests for course categories, course lists, chapters, lesson details and
 * learning records. One catalog serves all requests, and its progress store is what they change.
 * Positions come in through recordReport, or through getLessonDetails for lessons without video,
 * and come out again as statuses and rates in the lists. Progress is looked up for the user of the
 * request, so two users get different rows for the same course.
 */
import { type Context, Hono } from 'hono'
import { portrait } from '../shared/drawings'
import { requireFound } from '../shared/refusals'
import { requirePermission } from '../shared/requirePermission'
import { bodyOf, requestedPageOf, respond, userOf } from '../shared/responses'
import { fileAddress } from '../storage'
import type { Area } from '../World'
import { Catalog } from './Catalog'
import type { CourseCategory } from './categories'
import { chaptersOf, lessonKinds } from './chapters'
import { type Course, newCoursesOf } from './courses'
import { statusTexts } from './LearningProgress'
import { lessonVideos, videoAccessOf } from './lessonVideos'

/**
 * Rounds down before padding, so 90 seconds, divided by 60, give 1.5 and then "01".
 */
const twoDigits = (value: number) => String(Math.floor(value)).padStart(2, '0')

/** Courses for the staff, and each user's progress. */
export const courses: Area = (world) => {
  const catalog = new Catalog()
  const { progress } = catalog
  const toTab = (category: CourseCategory) => ({
    id: category.id,
    categoryName: category.name,
    categoryIcon: portrait(category.name, '#4c7dd9'),
  })
  // Builds the tree recursively. A category's count includes the courses of its subcategories, and
  // a category without children has null instead of an empty list.
  const toNode = (category: CourseCategory): object => ({
    id: category.id,
    categoryName: category.name,
    parentId: category.parentId,
    courseCount: catalog.coursesIn(category).length,
    children: category.children.length ? category.children.map(toNode) : null,
  })
  // The status is a text here, whereas getList returns it as a number for each lesson.
  const toRow = (context: Context, course: Course) => ({
    id: course.id,
    name: course.name,
    cover: course.cover,
    categoryId: course.category.id,
    categoryName: course.category.name,
    createTime: course.createTime,
    learnStatus: statusTexts[progress.statusOf(userOf(world, context), course)],
  })

  // Hono runs handlers in the order of registration. The lesson videos and getLatestCourse come
  // before requirePermission and so need no classroom permission; a course route added below it
  // does.
  return new Hono()
    .route('/', lessonVideos())
    .get('/appapi/course/getLatestCourse', (context) =>
      respond(
        context,
        newCoursesOf(catalog.courses).map((course) => toRow(context, course)),
      ),
    )
    .use('/appapi/:area{course|courseCategory}/*', requirePermission(world, 'classroom'))
    .get('/appapi/courseCategory/courseCategoryName', (context) =>
      respond(context, catalog.categories.filter(({ parentId }) => !parentId).map(toTab)),
    )
    .post('/appapi/courseCategory/childCategoryName', async (context) => {
      const { children } = requireFound(catalog.category((await bodyOf(context)).id), '分类不存在')
      return respond(context, children.map(toTab))
    })
    .get('/appapi/courseCategory/getCategoryTree', (context) => {
      const { children } = requireFound(catalog.category(context.req.query('categoryId')), '分类不存在')
      return respond(context, children.map(toNode))
    })
    .get('/appapi/courseCategory/getCourseList', (context) => {
      const { categoryId, searchKey = '', learnStatus, ...page } = context.req.query()
      // A missing or unknown category id is no error here: the search then covers all courses.
      const category = catalog.category(categoryId)
      // The status filter compares strings, so "0" is a real filter for courses not begun, while
      // an empty or missing value lets every status through.
      const matchingCourses = (category ? catalog.coursesIn(category) : catalog.courses).filter(
        (course) =>
          course.name.includes(searchKey) && (!learnStatus || String(progress.statusOf(userOf(world, context), course)) === learnStatus),
      )
      // The total counts all matches before the page is cut out.
      return respond(context, {
        total: matchingCourses.length,
        rows: requestedPageOf(matchingCourses, page).map((course) => toRow(context, course)),
      })
    })
    .get('/appapi/course/getLearningRecord', (context) => {
      const { learnStatus = '', ...page } = context.req.query()
      const records = progress.records(userOf(world, context), learnStatus)
      return respond(context, { total: records.length, rows: requestedPageOf(records, page) })
    })
    .get('/appapi/course/getList', (context) => {
      const course = requireFound(catalog.course(context.req.query('courseId')), '课程不存在或已下架')
      const user = userOf(world, context)
      // Lessons without a chapter still arrive in a group, marked by isChapter 0. The sort number
      // starts again at 1 in each chapter.
      const list = chaptersOf(course.id).map((chapter) => ({
        chapterId: chapter.id,
        chapterName: chapter.name,
        isChapter: chapter.name === null ? 0 : 1,
        lessonList: chapter.lessons.map((lesson, index) => ({
          lessonId: lesson.id,
          lessonName: lesson.name,
          coursewareType: lessonKinds[lesson.kind],
          duration: `${twoDigits(lesson.seconds / 60)}:${twoDigits(lesson.seconds % 60)}`,
          sort: index + 1,
          ...progress.lessonStatus(user, lesson),
        })),
      }))
      // Only a video can be the last lesson; the id is null if the user has no progress in a video
      // of this course.
      return respond(context, { lastLessonId: progress.lastLessonIn(user, course)?.id ?? null, list })
    })
    .get('/appapi/course/getLessonDetails', (context) => {
      const { course, lesson } = catalog.lesson(context.req.query('lessonId'))
      const user = userOf(world, context)
      // Opening a lesson without video finishes it. This has to come before the search below, so
      // that the answer already says so. Opening a video records nothing.
      if (lesson.kind !== 'video') progress.report(user, course, lesson)
      const { location = 0, furthest = 0, isFinished = false } = progress.find(user, lesson) ?? {}
      // Videos and texts have no file and get null as coursewareUrl; a video is requested with the
      // fields from videoAccessOf instead.
      const file = { document: '法律服务合同.pdf', audio: '服务介绍.mp3', video: null, text: null }[lesson.kind]
      return respond(context, {
        ...videoAccessOf(lesson),
        coursewareType: lessonKinds[lesson.kind],
        lessonName: lesson.name,
        location,
        maxLocation: furthest,
        isFinished,
        coursewareUrl: file && fileAddress(world, encodeURI(`examples/${file}`)),
      })
    })
    .post('/appapi/course/recordReport', async (context) => {
      const { lessonId, location } = await bodyOf(context, {
        location: ['学习记录不完整', (seconds) => typeof seconds === 'number' && seconds >= 0],
      })
      const { course, lesson } = catalog.lesson(lessonId)
      // The cap keeps the furthest position within the lesson and the rates at 100% or less: 95
      // reported for a video of 90 seconds is stored as 90.
      progress.report(userOf(world, context), course, lesson, Math.min(location, lesson.seconds))
      return respond(context)
    })
}

import { boolean, id, integer, lazy, list, type RecordSchema, record, text, type ValueOf } from './mapping'

export const CourseTabEntity = record('CourseTabEntity', {
  categoryIcon: text,
  categoryName: text,
  id,
})
export type CourseTabEntity = ValueOf<typeof CourseTabEntity>

/** A node of the category tree. */
export interface CourseCategoryItemEntity {
  id: number | bigint | null
  categoryName: string | null
  parentId: number | bigint | null
  courseCount: number | null
  children: CourseCategoryItemEntity[]
}
export const CourseCategoryItemEntity: RecordSchema<CourseCategoryItemEntity> = record('CourseCategoryItemEntity', {
  id,
  categoryName: text,
  parentId: id,
  courseCount: integer,
  children: list(lazy(() => CourseCategoryItemEntity)).or([]),
})

/** A course, or a lesson in the user's learning records. */
export const CourseRows = record('CourseRows', {
  categoryId: id,
  startTime: text,
  createTime: text,
  id, // the lesson's id in learning records
  courseId: id,
  name: text,
  cover: text,
  learnStatus: text,
  learningRate: text,
  courseName: text,
  categoryName: text,
  showTitle: boolean,
  count: integer.or(0),
})
export type CourseRows = ValueOf<typeof CourseRows>

export const CourseEntity = record('CourseEntity', {
  total: integer,
  rows: list(CourseRows),
})
export type CourseEntity = ValueOf<typeof CourseEntity>

export const ChapterListLessonList = record('ChapterListLessonList', {
  coursewareType: integer, // 1 and 2 document, 3 audio, 4 video, else pictures and text
  duration: text,
  learnStatus: integer, // 1 begun, 2 finished
  lessonId: id,
  lessonName: text,
  learnRatio: text,
  sort: integer,
})
export type ChapterListLessonList = ValueOf<typeof ChapterListLessonList>

export const ChapterList = record('ChapterList', {
  chapterId: id,
  chapterName: text,
  expanded: boolean,
  isChapter: integer, // 0 lessons without a chapter
  lessonList: list(ChapterListLessonList),
})
export type ChapterList = ValueOf<typeof ChapterList>

/** A course's table of contents. */
export const ChapterEntity = record('ChapterEntity', {
  lastLessonId: id,
  list: list(ChapterList),
})
export type ChapterEntity = ValueOf<typeof ChapterEntity>

/** A lesson, with the data for the player. */
export const LessonDetailsEntity = record('LessonDetailsEntity', {
  coursewareType: integer, // 1 and 2 document, 3 audio, 4 video, else pictures and text
  appId: id, // the cloud video player takes appId, fileId and psign
  fileId: text,
  psign: text,
  maxLocation: integer,
  location: integer, // where playback starts, in seconds
  content: text,
  coursewareUrl: text,
  lessonName: text,
  imgUrls: list(text),
  thumbnailUrls: list(text),
  isFinished: boolean,
})
export type LessonDetailsEntity = ValueOf<typeof LessonDetailsEntity>

/** The app's codes for kinds of lessons. */
export const lessonKinds = { document: 1, audio: 3, video: 4, text: 5 }

export interface Lesson {
  id: number
  name: string
  kind: keyof typeof lessonKinds
  /**
   * Length of a video. It is 0 for the other kinds, so a single report at position 0 finishes
   * them.
   */
  seconds: number
}

export interface Chapter {
  id: number
  /** null if the lessons belong to no chapter. */
  name: string | null
  lessons: Lesson[]
}

const chapters: [name: string | null, lessons: [name: string, kind: Lesson['kind'], seconds?: number][]][] = [
  [null, [['课程导入', 'video', 30]]],
  [
    '第一章 要点',
    [
      ['客户最常问的三个问题', 'video', 60],
      ['一次通话的四步', 'video', 90],
      ['通话录音赏析', 'audio'],
    ],
  ],
  [
    '第二章 练习',
    [
      ['情景演练', 'video', 45],
      ['课程讲义', 'document'],
      ['课后思考', 'text'],
    ],
  ],
]

/** All courses have the same chapters. */
export function chaptersOf(courseId: number): Chapter[] {
  // One counter runs on through all chapters, so course 6001 has the lessons 60011 to 60017. A
  // course can have at most nine lessons, because courseIdOf drops just the last digit.
  let lessonId = courseId * 10
  return chapters.map(([name, lessons], index) => ({
    id: courseId * 10 + index,
    name,
    lessons: lessons.map(([name, kind, seconds = 0]) => ({ id: ++lessonId, name, kind, seconds })),
  }))
}

/**
 * Creates new objects at each call, so lessons have to be compared by id, not by identity.
 */
export const lessonsOf = (courseId: number) => chaptersOf(courseId).flatMap(({ lessons }) => lessons)
export const courseIdOf = (lessonId: unknown) => Math.floor(Number(lessonId) / 10)

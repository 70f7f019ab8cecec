/** A filter of courses by the user's progress. */
export interface LearnState {
  name: string
  learnStatus: number | null
}

export const anyState: LearnState = { name: '全部', learnStatus: null }
/** Without "未学习", because learning records exist only for courses that the user has begun. */
export const statesOfBegunCourses: LearnState[] = [anyState, { name: '已学完', learnStatus: 2 }, { name: '学习中', learnStatus: 1 }]
export const learnStates: LearnState[] = [...statesOfBegunCourses, { name: '未学习', learnStatus: 0 }]

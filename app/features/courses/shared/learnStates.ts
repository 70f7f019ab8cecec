/** How far a user is with a course, as they filter by it. */
export interface LearnState {
  name: string
  learnStatus: number | null
}

export const anyState: LearnState = { name: '全部', learnStatus: null }
/** In the learning records nothing is unlearnt. */
export const begunStates: LearnState[] = [anyState, { name: '已学完', learnStatus: 2 }, { name: '学习中', learnStatus: 1 }]
export const learnStates: LearnState[] = [...begunStates, { name: '未学习', learnStatus: 0 }]

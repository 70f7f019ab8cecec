import { refuse } from '../../core/pages/toast'
import { BaseResponse } from '../../core/requests/BaseResponse'
import { type ChatAnswer, ChatCode } from '../../platform/chat'

/** Whether the chat service did what it was asked to. Why not is of use to us alone, and goes to the log. */
export function succeeded({ code, desc }: ChatAnswer<unknown>): boolean {
  if (code !== ChatCode.success && code !== ChatCode.notLoggedIn) console.warn(`The chat service answered ${code}: ${desc}`)
  return code === ChatCode.success
}

/** What the chat service answers; null when it refuses. */
export async function dataOf<T>(asked: Promise<ChatAnswer<T>>): Promise<T | null> {
  const answer = await asked
  return succeeded(answer) ? answer.data : null
}

/** The same in the form in which a `PagedList` takes its pages. */
export async function pageFrom<T>(asked: Promise<ChatAnswer<T>>): Promise<BaseResponse<T>> {
  const result = await dataOf(asked)
  return new BaseResponse({ code: result ? 200 : null, result })
}

/** Whether the service accepted what the user has asked for by hand. If not, the user is told why. */
export const accepted = (answer: ChatAnswer<unknown>): boolean => succeeded(answer) || refuse(answer.desc)

import { StorageManager } from '../../core/account/StorageManager'
import { showErrorToast } from '../../core/pages/toast'
import { BaseResponse } from '../../core/requests/BaseResponse'
import { ChatCode, type ChatResponse } from '../../platform/chat'

/** Whether the chat service did what was requested. Errors are only logged, because they don't help the user. */
export function succeeded({ code, desc }: ChatResponse<unknown>): boolean {
  if (code !== ChatCode.success && code !== ChatCode.notLoggedIn) console.warn(`The chat service answered ${code}: ${desc}`)
  return code === ChatCode.success
}

/** Resolves to the data of a response, or to null on failure. */
export async function dataOf<T>(request: Promise<ChatResponse<T>>): Promise<T | null> {
  const response = await request
  return succeeded(response) ? response.data : null
}

/** Resolves to the data of a response, or to a failure, in the form that a `PagedList` expects. */
export async function toPageResponse<T>(request: Promise<ChatResponse<T>>): Promise<BaseResponse<T>> {
  const result = await dataOf(request)
  return new BaseResponse({ code: result ? 200 : null, result })
}

/** Whether the chat service did what the user requested. If not, shows the error, unless the user has logged out meanwhile. */
export const succeededOrShowError = (response: ChatResponse<unknown>): boolean =>
  succeeded(response) || (StorageManager.isLoggedIn && showErrorToast(response.desc))

import { crash } from '../../platform/crash'
import { StorageManager } from '../account/StorageManager'

let waiting: (() => void)[] | null = []

/** Errors that nobody caught go to the crash reporter; those from before the privacy agreement wait for it. */
export function catchErrors() {
  window.addEventListener('error', ({ error, message }) => {
    // A browser's remark that a size changed once more within one frame: nothing is lost.
    if (!message.startsWith('ResizeObserver loop')) report(error ?? message)
  })
  window.addEventListener('unhandledrejection', ({ reason }) => report(reason))
}

export function report(error: unknown) {
  const { message, stack = '' } = error instanceof Error ? error : new Error(String(error))
  const detail = `手动上报，上报时间：${new Date().toString()},上报详情：${stack}`
  const send = () => {
    const { userLoginEntity: user, isLoggedIn } = StorageManager
    if (isLoggedIn) crash.setUserId(user?.mobile || user?.userId || '')
    crash.upload(message, detail)
  }
  if (waiting) waiting.push(send)
  else send()
}

/** The user has agreed to the privacy terms. */
export function sendErrorReports() {
  for (const send of waiting ?? []) send()
  waiting = null
}

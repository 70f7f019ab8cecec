import { crash } from '../../platform/crash'
import { StorageManager } from '../account/StorageManager'

let queuedReports: (() => void)[] | null = []

/** Sends uncaught errors to the crash reporter. Errors before the user has accepted the privacy terms are queued. */
export function catchErrors() {
  window.addEventListener('error', ({ error, message }) => {
    // Harmless: the browser only delays a resize notification to the next frame.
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
  if (queuedReports) queuedReports.push(send)
  else send()
}

/** Sends the queued errors, once the user has accepted the privacy terms. */
export function sendErrorReports() {
  for (const send of queuedReports ?? []) send()
  queuedReports = null
}

import { when } from 'mobx'
import { accountStore, isSigningOut } from './core/account/accountStore'
import { keepInputThroughReload } from './core/account/keepInputThroughReload'
import { completeSignOut } from './core/account/returnToLogin'
import { StorageManager } from './core/account/StorageManager'
import { AccountEnd, AgreePrivacy } from './core/events'
import { fetchPage } from './core/pages/LazyPage'
import { navigator, pushNamed } from './core/pages/navigator'
import { showTextToast } from './core/pages/toast'
import { domains } from './core/requests/domains'
import { report, sendErrorReports } from './core/running/errorReports'
import { isFirstPageDrawn } from './core/running/isFirstPageDrawn'
import { becomeOnlyWindow, isOpenElsewhere } from './core/running/oneWindow'
import { restoreOpenPages, saveOpenPages } from './core/running/openPages'
import { app } from './platform/app'
import { storageFailed } from './platform/database'
import { newerBuild } from './platform/serviceWorker/newerBuild'
import { registerServiceWorker } from './platform/serviceWorker/registerServiceWorker'
import { store } from './platform/store'
import { wait } from './platform/wait'
import type { UserLoginEntity } from './records/user'
import { routes } from './routes'

/** Runs a step of the start. A failure is reported, but does not stop the next steps. */
async function runStep(step: () => unknown) {
  try {
    await step()
  } catch (error) {
    report(error)
  }
}

/** Starts everything that reads the phone's identity or registers it for push. This requires the user's agreement. */
async function startServicesAfterAgreement() {
  StorageManager.agreePrivacy = true
  await runStep(() => StorageManager.userAgreeAfterInit())
  sendErrorReports()
  await runStep(async () => (await import('./services/startPlatformServices')).startPlatformServices())
}

/** Only the first agreement matters, although the terms are shown again at later logins. */
function waitForAgreement() {
  const stopListening = AgreePrivacy.on(() => {
    stopListening()
    void startServicesAfterAgreement()
  })
}

/** Keeps the app logged in to the chat service while a user is logged in. `leavingUser`: a user whose signing out was interrupted. */
async function startChatSession(leavingUser: UserLoginEntity | null) {
  const { CloudImTools } = await import('./services/chat/CloudImTools')
  if (leavingUser) CloudImTools.stopPushesOf(leavingUser)
  CloudImTools.start(async () => {
    const { showSureDialogNew } = await import('./ui/dialogs/showSureDialogNew')
    await showSureDialogNew('当前用户在其他设备上登录，此设备被踢下线', { title: '温馨提示' })
  })
}

/**
 * Starts the listeners of `AccountEnd`, which delete files and chats. If no account is stored, fires `AccountEnd` now, because
 * the app may have been closed before the listeners were done.
 */
async function startAccountListeners(leavingUser: UserLoginEntity | null) {
  const fileCleanupStarted = runStep(async () => (await import('./services/files/startFileCleanup')).startFileCleanup())
  await Promise.all([fileCleanupStarted, runStep(() => startChatSession(leavingUser))])
  if (store.isRead() && !accountStore.get('owner')) AccountEnd.fire()
}

/** Delay before the next attempt, if the code that checks payments could not be loaded. */
const paymentsRetryMs = 10_000

/** Checks payments that were awaited when the app closed. If nobody is logged in, does so after the next login. */
async function checkPayments(): Promise<void> {
  await when(() => StorageManager.isLoggedIn)
  const paymentsModule = await import('./services/payments/AwaitedPayments').catch(() => null)
  if (paymentsModule) return paymentsModule.awaitedPayments.checkAll()
  await wait(paymentsRetryMs)
  return checkPayments()
}

/** Warns the user once if data can't be stored. The app still works, but drafts may be lost when it closes. */
function warnIfStorageFails() {
  const stopListening = storageFailed.on(() => {
    stopListening()
    showTextToast('手机存储已满或不可用，未提交的内容可能无法保留', 4)
  })
}

/** Resolves once the current page is on the screen. In the background, resolves at once, because nothing is drawn there. */
const waitForNextFrame = () =>
  new Promise<void>((resolve) => (document.hidden ? resolve() : requestAnimationFrame(() => setTimeout(resolve))))
const waitUntilIdle = (timeout: number) => new Promise((resolve) => requestIdleCallback(resolve, { timeout }))

async function openFirstPage() {
  const name = StorageManager.isLoggedIn ? '/' : '/login'
  await runStep(() => fetchPage(routes[name]!))
  void pushNamed(name)
}

/**
 * Restores the pages that were open, or opens the first one, and draws the app. Whatever the first frame does not need starts
 * after it.
 */
export async function start(draw: () => void) {
  if (isOpenElsewhere()) {
    const { showOtherWindowNotice } = await import('./shell/showOtherWindowNotice')
    showOtherWindowNotice()
    return draw()
  }
  const storageReady = runStep(() => StorageManager.mustInit())
  becomeOnlyWindow(storageReady)
  navigator.table = routes
  app.onBack(() => navigator.back())
  warnIfStorageFails()
  await storageReady
  await runStep(keepInputThroughReload)
  await runStep(newerBuild.begin)
  const leavingUser = isSigningOut.get() ? StorageManager.userLoginEntity : null
  if (isSigningOut.get()) completeSignOut()
  await runStep(() => domains.loadShippedList())
  await runStep(restoreOpenPages)
  if (navigator.routes.length === 0) await openFirstPage()
  saveOpenPages()
  isFirstPageDrawn.set(false)
  draw()

  const hasAgreed = StorageManager.agreePrivacy || StorageManager.isLoggedIn // logging in requires the agreement
  if (!hasAgreed) waitForAgreement()
  await waitForNextFrame()
  await waitUntilIdle(200)
  isFirstPageDrawn.set(true)
  await waitUntilIdle(3000)
  app.interceptBackKey()
  void runStep(() => domains.refresh())
  if (import.meta.env.PROD) void runStep(registerServiceWorker)
  if (hasAgreed) void startServicesAfterAgreement()
  void startAccountListeners(leavingUser)
  void runStep(checkPayments)
  void runStep(async () => (await import('./shell/sharedItems')).listenToSharedItems())
  void runStep(() => import('./features/chat/files/bigFileUploads')) // continues interrupted uploads
  if (import.meta.env.MODE !== 'production') await (await import('./development')).startDevelopmentTools()
}

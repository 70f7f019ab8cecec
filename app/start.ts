import { accountStore, isSigningOut } from './core/account/accountStore'
import { endAccount } from './core/account/leaveAccount'
import { StorageManager } from './core/account/StorageManager'
import { carryThroughReload } from './core/account/throughReload'
import { AccountEnd, AgreePrivacy } from './core/events'
import { fetchPage } from './core/pages/LatePage'
import { navigator, pushNamed } from './core/pages/navigator'
import { showTextToast } from './core/pages/toast'
import { domains } from './core/requests/domains'
import { report, sendErrorReports } from './core/running/errorReports'
import { isFirstPictureThere } from './core/running/firstPicture'
import { isOpenElsewhere, takeOver } from './core/running/oneWindow'
import { comeBackToPlaces, keepPlaces } from './core/running/places'
import { app } from './platform/app'
import { storageFailed } from './platform/database'
import { keepAppOnPhone } from './platform/serviceWorker/keepAppOnPhone'
import { newerBuild } from './platform/serviceWorker/newerBuild'
import { store } from './platform/store'
import type { UserLoginEntity } from './records/user'
import { routes } from './routes'

/** A step that fails is reported, and the next one goes on. */
async function guarded(step: () => unknown) {
  try {
    await step()
  } catch (error) {
    report(error)
  }
}

/** What reads the phone's identity or registers it for push begins only here. */
async function afterAgreement() {
  StorageManager.agreePrivacy = true
  await guarded(() => StorageManager.userAgreeAfterInit())
  sendErrorReports()
  await guarded(async () => (await import('./services/startPlatformServices')).startPlatformServices())
}

/** The terms are shown again at later logins; what they allow begins with the first agreement. */
function followAgreement() {
  const stopListening = AgreePrivacy.on(() => {
    stopListening()
    void afterAgreement()
  })
}

/** One chat session serves the whole app: it follows who is logged in. */
async function startChatSession(leaving: UserLoginEntity | null) {
  const { CloudImTools } = await import('./services/chat/CloudImTools')
  if (leaving) CloudImTools.endPushesTo(leaving)
  CloudImTools.start(async () => {
    const { showSureDialogNew } = await import('./ui/dialogs/showSureDialogNew')
    await showSureDialogNew('当前用户在其他设备上登录，此设备被踢下线', { title: '温馨提示' })
  })
}

/** What an account leaves on the phone goes when it ends. Where the app had closed before that, it goes now. */
async function followAccount(leaving: UserLoginEntity | null) {
  const clearingFiles = guarded(async () => (await import('./services/files/clearFiles')).clearFiles())
  await Promise.all([clearingFiles, guarded(() => startChatSession(leaving))])
  if (store.isRead() && !accountStore.get('owner')) AccountEnd.fire()
}

/** Said once: the app works on, but what is typed now may not outlive it. */
function followStorage() {
  const stopListening = storageFailed.on(() => {
    stopListening()
    showTextToast('手机存储已满或不可用，未提交的内容可能无法保留', 4)
  })
}

/** What was opened last stands on the screen. In the background nothing is drawn. */
const isShown = () => new Promise<void>((resolve) => (document.hidden ? resolve() : requestAnimationFrame(() => setTimeout(resolve))))
const isQuiet = (timeout: number) => new Promise((resolve) => requestIdleCallback(resolve, { timeout }))

async function openFirstPage() {
  const name = StorageManager.isLoggedIn ? '/' : '/login'
  await guarded(() => fetchPage(routes[name]!))
  void pushNamed(name)
}

/** Brings the app to its first page, and draws it once that is there; what the page does not need waits for it. */
export async function start(draw: () => void) {
  if (isOpenElsewhere()) {
    const { showOpenElsewhere } = await import('./shell/showOpenElsewhere')
    showOpenElsewhere()
    return draw()
  }
  const isReady = guarded(() => StorageManager.mustInit())
  takeOver(isReady)
  navigator.table = routes
  app.onBack(() => navigator.back())
  followStorage()
  await isReady
  await guarded(carryThroughReload)
  await guarded(newerBuild.begin)
  const leaving = isSigningOut.get() ? StorageManager.userLoginEntity : null
  if (isSigningOut.get()) endAccount()
  await guarded(() => domains.loadShippedList())
  await guarded(comeBackToPlaces)
  if (navigator.routes.length === 0) await openFirstPage()
  keepPlaces()
  isFirstPictureThere.set(false)
  draw()

  const hasAgreed = StorageManager.agreePrivacy || StorageManager.isLoggedIn // nobody logs in without agreeing
  if (!hasAgreed) followAgreement()
  await isShown()
  await isQuiet(200)
  isFirstPictureThere.set(true)
  await isQuiet(3000)
  app.holdBackKey()
  void guarded(() => domains.refresh())
  if (import.meta.env.PROD) void guarded(keepAppOnPhone)
  if (hasAgreed) void afterAgreement()
  void followAccount(leaving)
  void guarded(async () => (await import('./shell/sharedItems')).listenToSharedItems())
  if (import.meta.env.MODE !== 'production') await (await import('./development')).openAddress()
}

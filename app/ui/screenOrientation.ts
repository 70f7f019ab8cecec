import { showTextToast } from '../core/pages/toast'
import { app } from '../platform/app'

/**
 * Turns the screen to landscape and hides the status bar, for content that is wider than high. If the browser can't do that,
 * shows a toast and resolves to false.
 */
export async function lockLandscape(): Promise<boolean> {
  await app.setSystemBars({ top: false, bottom: true })
  const isTurned = await app.allowOrientations('landscapeLeft', 'landscapeRight')
  if (isTurned) return true
  await lockPortrait()
  showTextToast('当前浏览器无法横屏显示')
  return false
}

/** Turns the screen back to portrait, in which all other pages are shown. */
export async function lockPortrait() {
  await app.allowOrientations('portraitUp', 'portraitDown')
  await app.setSystemBars({ top: true, bottom: false })
}

import { showTextToast } from '../core/pages/toast'
import { app } from '../platform/app'

/** Turns the phone for what is wider than high, which then has the whole screen. Where that can't be done, the user is told. */
export async function holdOnSide(): Promise<boolean> {
  await app.setSystemBars({ top: false, bottom: true })
  const isTurned = await app.allowOrientations('landscapeLeft', 'landscapeRight')
  if (isTurned) return true
  await holdUpright()
  showTextToast('当前浏览器无法横屏显示')
  return false
}

/** As all other pages are read. */
export async function holdUpright() {
  await app.allowOrientations('portraitUp', 'portraitDown')
  await app.setSystemBars({ top: true, bottom: false })
}

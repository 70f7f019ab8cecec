import { report } from '../core/running/errorReports'

/** Each begins even when another fails, in its own time. */
const steps = [
  async () => (await import('./push/JPushTools')).JPushTools.initJPush(),
  async () => (await import('./push/GeTuiTools')).GeTuiTools.initGeTui(),
  async () => (await import('./push/NotificationHelper')).NotificationHelper.initialize(),
  async () => (await import('./AndroidX5WebView')).AndroidX5WebView.initX5(),
]

/** Once a run, after the privacy agreement: what reads the phone's identity or registers it somewhere. */
export async function startPlatformServices() {
  await Promise.all(steps.map((start) => start().catch(report)))
}

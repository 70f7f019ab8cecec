import { report } from '../core/running/errorReports'

/** The steps run in parallel, and continue if one fails. */
const steps = [
  async () => (await import('./push/JPushTools')).JPushTools.initJPush(),
  async () => (await import('./push/GeTuiTools')).GeTuiTools.initGeTui(),
  async () => (await import('./push/NotificationHelper')).NotificationHelper.initialize(),
  async () => (await import('./AndroidX5WebView')).AndroidX5WebView.initX5(),
]

/** Starts services that read or register the phone's identity. Called once, after the user has accepted the privacy terms. */
export async function startPlatformServices() {
  await Promise.all(steps.map((start) => start().catch(report)))
}

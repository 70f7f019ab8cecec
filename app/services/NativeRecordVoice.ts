import { showErrorToast } from '../core/pages/toast'
import { recorder } from '../platform/recorder'

/** Records the user's voice to a file. Both methods resolve to whether they succeeded, and show an error if not. */
export const NativeRecordVoice = {
  recordVoice: async (path: string) => (await recorder.recordVoice(path)) || showErrorToast('录制失败，请稍后再试'),
  /** Resolves when the file is complete. */
  stopRecordVoice: async () => (await recorder.stopRecordVoice()) || showErrorToast('停止录制失败，请稍后再试'),
}

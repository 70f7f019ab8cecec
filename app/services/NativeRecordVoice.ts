import { refuse } from '../core/pages/toast'
import { recorder } from '../platform/recorder'

/** Records the user's voice into a file. Each step answers whether it has worked; the user is told when not. */
export const NativeRecordVoice = {
  recordVoice: async (path: string) => (await recorder.recordVoice(path)) || refuse('录制失败，请稍后再试'),
  /** Then the file is complete. */
  stopRecordVoice: async () => (await recorder.stopRecordVoice()) || refuse('停止录制失败，请稍后再试'),
}

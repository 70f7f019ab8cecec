import { showTextToast } from '../core/pages/toast'
import { recorder } from '../platform/recorder'

const done = '0'

async function tellFailure(answer: Promise<string>, text: string): Promise<boolean> {
  const isDone = (await answer) === done
  if (!isDone) showTextToast(text)
  return isDone
}

/** Records the user's voice into a file. Each step answers whether it has worked; the user is told when not. */
export const NativeRecordVoice = {
  recordVoice: (path: string) => tellFailure(recorder.recordVoice(path), '录制失败，请稍后再试'),
  /** Then the file is complete. */
  stopRecordVoice: () => tellFailure(recorder.stopRecordVoice(), '停止录制失败，请稍后再试'),
}

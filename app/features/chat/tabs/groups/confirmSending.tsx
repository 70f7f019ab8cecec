import { showTextToast } from '../../../../core/pages/toast'
import { DialogBody } from '../../../../ui/dialogs/DialogBody'
import { DialogButtons } from '../../../../ui/dialogs/DialogButtons'
import { showDialog } from '../../../../ui/dialogs/showDialog'

/** A tap counts as intended only after a pause of this length. */
const minPauseMs = 700

/** Timestamps of the latest taps or key presses. These are exact, even if a busy phone delivers the events late. */
const tapTimes = { previousStart: 0, lastStart: 0, lastEnd: 0, lastClick: 0 }
const handleStart = ({ timeStamp }: Event) => Object.assign(tapTimes, { previousStart: tapTimes.lastStart, lastStart: timeStamp })
const handleEnd = ({ timeStamp }: Event) => Object.assign(tapTimes, { lastEnd: timeStamp })
const handleClick = ({ timeStamp }: Event) => Object.assign(tapTimes, { lastClick: timeStamp })
for (const kind of ['pointerdown', 'keydown']) window.addEventListener(kind, handleStart, true)
for (const kind of ['pointerup', 'keyup']) window.addEventListener(kind, handleEnd, true)
window.addEventListener('click', handleClick, true)

/** Whether the last tap followed a pause. A screen reader clicks without a touch, so the time since the last touch counts, too. */
const isIntended = () => tapTimes.lastStart - tapTimes.previousStart >= minPauseMs || tapTimes.lastClick - tapTimes.lastEnd >= minPauseMs

/**
 * Asks whether to send something to a chat. A web site can share a file into the app while the user taps quickly in a game, and
 * the next tap would confirm this dialog. So only a tap after a pause counts.
 */
export async function confirmSending(content: string, chatName: string): Promise<boolean> {
  const title = `发送给${chatName}`
  const question = (close: (isConfirmed: boolean) => void) => (
    <>
      <DialogBody title={title}>{content}</DialogBody>
      <DialogButtons
        buttons={[
          { text: '取消', onTap: () => close(false) },
          { text: '发送', onTap: () => (isIntended() ? close(true) : showTextToast('点击太快，请稍后再点“发送”')), primary: true },
        ]}
      />
    </>
  )
  return (await showDialog(question, { label: title }).closed) === true
}

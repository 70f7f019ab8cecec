import { showTextToast } from '../../../../core/pages/toast'
import { DialogBody } from '../../../../ui/dialogs/DialogBody'
import { DialogButtons } from '../../../../ui/dialogs/DialogButtons'
import { showDialog } from '../../../../ui/dialogs/showDialog'

/** Shortest pause before a tap that counts as intended. Faster taps may be meant for a web game that was open before. */
const minPauseMs = 700

/**
 * When the last two taps or key presses began, and when the last one ended and clicked. The times are those of the events, which
 * can arrive late.
 */
const tapTimes = { before: 0, last: 0, ended: 0, clicked: 0 }
const handleStart = ({ timeStamp }: Event) => Object.assign(tapTimes, { before: tapTimes.last, last: timeStamp })
const handleEnd = ({ timeStamp }: Event) => Object.assign(tapTimes, { ended: timeStamp })
const handleClick = ({ timeStamp }: Event) => Object.assign(tapTimes, { clicked: timeStamp })
for (const kind of ['pointerdown', 'keydown']) window.addEventListener(kind, handleStart, true)
for (const kind of ['pointerup', 'keyup']) window.addEventListener(kind, handleEnd, true)
window.addEventListener('click', handleClick, true)

/** Whether the last tap followed a pause. A screen reader only clicks, so its click is compared with the last touch or key. */
const isIntended = () => tapTimes.last - tapTimes.before >= minPauseMs || tapTimes.clicked - tapTimes.ended >= minPauseMs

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

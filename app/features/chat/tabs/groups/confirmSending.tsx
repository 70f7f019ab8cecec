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
const taps = { before: 0, last: 0, ended: 0, clicked: 0 }
const begin = ({ timeStamp }: Event) => Object.assign(taps, { before: taps.last, last: timeStamp })
const end = ({ timeStamp }: Event) => Object.assign(taps, { ended: timeStamp })
const click = ({ timeStamp }: Event) => Object.assign(taps, { clicked: timeStamp })
for (const kind of ['pointerdown', 'keydown']) window.addEventListener(kind, begin, true)
for (const kind of ['pointerup', 'keyup']) window.addEventListener(kind, end, true)
window.addEventListener('click', click, true)

/** Whether the last tap followed a pause. A screen reader only clicks, so its click is compared with the last touch or key. */
const isIntended = () => taps.last - taps.before >= minPauseMs || taps.clicked - taps.ended >= minPauseMs

/**
 * Asks whether to send something to a chat. A web site can share a file into the app while the user taps quickly in a game, and
 * the next tap would confirm this dialog. So only a tap after a pause counts.
 */
export async function confirmSending(content: string, chatName: string): Promise<boolean> {
  const title = `发送给${chatName}`
  const question = (close: (isMeant: boolean) => void) => (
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

import { showTextToast } from '../../../../core/pages/toast'
import { DialogBody } from '../../../../ui/dialogs/DialogBody'
import { DialogButtons } from '../../../../ui/dialogs/DialogButtons'
import { showDialog } from '../../../../ui/dialogs/showDialog'

/** So long after the tap before, one is an answer, and not the next of many. */
const restMs = 700

/** When the last two taps began, by finger or key, and when the last one ended and clicked, as the events say: they can be heard late. */
const taps = { before: 0, last: 0, ended: 0, clicked: 0 }
const begin = ({ timeStamp }: Event) => Object.assign(taps, { before: taps.last, last: timeStamp })
const end = ({ timeStamp }: Event) => Object.assign(taps, { ended: timeStamp })
const click = ({ timeStamp }: Event) => Object.assign(taps, { clicked: timeStamp })
for (const kind of ['pointerdown', 'keydown']) window.addEventListener(kind, begin, true)
for (const kind of ['pointerup', 'keyup']) window.addEventListener(kind, end, true)
window.addEventListener('click', click, true)

/** A screen reader only clicks: that is an answer long after the last touch or key. */
const isAnswer = () => taps.last - taps.before >= restMs || taps.clicked - taps.ended >= restMs

/**
 * Asks whether something goes to a chat. A web site can share a file into the app too, and have the question come up under a
 * finger that taps away at a game: it takes a yes only from one that has come to rest.
 */
export async function showSendQuestion(content: string, chatName: string): Promise<boolean> {
  const title = `发送给${chatName}`
  const question = (close: (isMeant: boolean) => void) => (
    <>
      <DialogBody title={title}>{content}</DialogBody>
      <DialogButtons
        buttons={[
          { text: '取消', onTap: () => close(false) },
          { text: '发送', onTap: () => (isAnswer() ? close(true) : showTextToast('点击太快，请稍后再点“发送”')), primary: true },
        ]}
      />
    </>
  )
  return (await showDialog(question, { label: title }).closed) === true
}

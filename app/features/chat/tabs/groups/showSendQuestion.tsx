import { useEffect, useState } from 'react'
import { debounce } from '../../../../core/helpers/debounce'
import { DialogBody } from '../../../../ui/dialogs/DialogBody'
import { DialogButtons } from '../../../../ui/dialogs/DialogButtons'
import { showDialog } from '../../../../ui/dialogs/showDialog'

/** So long after the tap before, one is an answer, and not the next of many. */
const restMs = 700

interface SendQuestionProps {
  title: string
  content: string
  onAnswer: (isMeant: boolean) => void
}

function SendQuestion({ title, content, onAnswer }: SendQuestionProps) {
  const [isAtRest, setIsAtRest] = useState(false)
  useEffect(() => {
    const rest = debounce(() => setIsAtRest(true), restMs)
    const waitAnew = () => {
      setIsAtRest(false)
      rest()
    }
    waitAnew()
    window.addEventListener('click', waitAnew)
    return () => window.removeEventListener('click', waitAnew)
  }, [])
  return (
    <>
      <DialogBody title={title}>{content}</DialogBody>
      <DialogButtons
        buttons={[
          { text: '取消', onTap: () => onAnswer(false) },
          { text: '发送', onTap: () => onAnswer(true), primary: true, disabled: !isAtRest },
        ]}
      />
    </>
  )
}

/**
 * Asks whether something goes to a chat. A web site can share a file into the app too, and have the question come up under a
 * finger that taps away at a game: it takes a yes only from one that has come to rest.
 */
export async function showSendQuestion(content: string, chatName: string): Promise<boolean> {
  const title = `发送给${chatName}`
  const question = (close: (isMeant: boolean) => void) => <SendQuestion title={title} content={content} onAnswer={close} />
  return (await showDialog(question, { label: title }).closed) === true
}

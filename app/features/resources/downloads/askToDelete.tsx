import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { CheckBox } from '../../../ui/fields/CheckBox'
import { showConfirmSureDialog2 } from './showConfirmSureDialog2'

interface Answer {
  /** Whether the files on the phone are deleted with their records. */
  alsoFiles: boolean
}

const AlsoFiles = observer(function AlsoFiles({ answer }: { answer: Answer }) {
  return (
    <CheckBox
      round
      checked={answer.alsoFiles}
      onChange={(isChecked) => {
        answer.alsoFiles = isChecked
      }}
    >
      同时删除本地文件
    </CheckBox>
  )
})

/** Asks whether to delete download records, and their files too. Resolves to undefined if the user cancels. */
export async function askToDelete(): Promise<Answer | undefined> {
  const answer = observable({ alsoFiles: false })
  return (await showConfirmSureDialog2(<AlsoFiles answer={answer} />)) ? answer : undefined
}

import { observer } from 'mobx-react-lite'
import type { Draft } from '../../../core/Draft'
import { showErrorToast } from '../../../core/pages/toast'
import { showFormDialog } from '../../../ui/dialogs/showFormDialog'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { bind } from '../../../ui/fields/bind'
import { FieldFrame } from '../../../ui/fields/FieldFrame'
import { Input } from '../../../ui/fields/Input'
import styles from './showNotepadInput.module.css'

interface NotepadInput {
  title: string
  draft: Draft<{ content: string }>
  /** The text of the note when the editor opens. */
  openingContent: string
  /** Resolves to whether the note was saved. */
  send: () => Promise<boolean>
}

/** Opens an editor for a note. Typed text is discarded only after confirmation. */
export function showNotepadInput({ title, draft, openingContent, send }: NotepadInput) {
  const { form } = draft
  const save = async () => (form.content ? send() : showErrorToast('请输入内容'))
  const mayLeave = async () => {
    const isDiscarded = form.content === openingContent || (await confirmLeaving())
    if (isDiscarded) draft.discard()
    return isDiscarded
  }
  return showFormDialog(title, <NoteField form={form} />, save, { mayLeave })
}

const NoteField = observer(function NoteField({ form }: { form: { content: string } }) {
  return (
    <FieldFrame className={styles.field}>
      <Input {...bind(form, 'content')} hintText="请输入记事本内容..." minLines={3} maxLines={10} autoFocus />
    </FieldFrame>
  )
})

const confirmLeaving = () =>
  showSelectDialogNew('直接退出会导致记事本被清空，是否确认退出编辑', {
    title: '退出编辑',
    titleColor: 'var(--red)',
    contentTextAlign: 'center',
    isDangerous: true,
  })

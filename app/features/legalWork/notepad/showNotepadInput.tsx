import type { Draft } from '../../../core/Draft'
import { refuse } from '../../../core/toast'
import { DialogButtons } from '../../../ui/dialogs/DialogButtons'
import { showDialog } from '../../../ui/dialogs/showDialog'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { bind } from '../../../ui/fields/bind'
import { FieldFrame } from '../../../ui/fields/FieldFrame'
import { Input } from '../../../ui/fields/Input'
import styles from './showNotepadInput.module.css'

interface NotepadInput {
  title: string
  draft: Draft<{ content: string }>
  /** What the note says so far. */
  openingContent: string
  /** Answers whether the note was saved. */
  send: () => Promise<boolean>
}

/** Takes down a note. What has been typed is given up only when the user says so. */
export function showNotepadInput({ title, draft, openingContent, send }: NotepadInput) {
  const { form } = draft
  const leave = async () => {
    if (form.content !== openingContent && !(await asksToLeave())) return
    draft.discard()
    shown.close()
  }
  const save = async () => {
    if (!form.content) return refuse('请输入内容')
    if (await send()) shown.close()
  }
  const shown = showDialog(
    () => (
      <>
        <h2 className={styles.title}>{title}</h2>
        <FieldFrame className={styles.field}>
          <Input {...bind(form, 'content')} hintText="请输入记事本内容..." minLines={3} maxLines={10} autoFocus />
        </FieldFrame>
        <DialogButtons
          buttons={[
            { text: '取消', onTap: leave },
            { text: '保存', onTap: save, primary: true },
          ]}
        />
      </>
    ),
    { label: title },
  )
  shown.route.onBack = () => void leave()
  return shown.closed
}

const asksToLeave = () =>
  showSelectDialogNew('直接退出会导致记事本被清空，是否确认退出编辑', {
    title: '退出编辑',
    titleColor: 'var(--red)',
    contentTextAlign: 'center',
  })

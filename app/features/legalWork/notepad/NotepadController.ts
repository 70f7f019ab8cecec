import { BaseController } from '../../../core/BaseController'
import { Draft } from '../../../core/Draft'
import { NotepadNewEntity, type NotepadNewRecords } from '../../../records/notepad'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { showNotepadInput } from './showNotepadInput'

interface Writing {
  title: string
  draftName: string
  openingContent: string
  path: string
  /** What goes with the text. */
  params: object
  /** Looks whether it is there, where the answer got lost. */
  isSaved: (content: string) => Promise<boolean>
  /** The list may be long in coming: what it shows until then is not to be the old text. */
  onSaved?: (content: string) => void
}

/** Is opened with the id of the group that the notes are about. */
export class NotepadController extends BaseController<string | undefined> {
  private readonly groupId = this.args ?? null

  readonly notes = this.pagesOf(NotepadNewEntity, '/appapi/groupNotepad/list', { by: () => ({ groupId: this.groupId }) })

  addNotepad = () =>
    this.write({
      title: '新建记事本',
      draftName: `note of ${this.groupId}`,
      openingContent: '',
      path: '/appapi/groupNotepad/add',
      params: { groupId: this.groupId },
      isSaved: async (saved) => (await this.notes.refreshTop()).some(({ content }) => content === saved),
    })

  editNotepad = ({ id, content }: NotepadNewRecords) =>
    this.write({
      title: '编辑记事本',
      draftName: `note ${id}`,
      openingContent: content ?? '',
      path: '/appapi/groupNotepad/update',
      params: { id },
      isSaved: async (saved) => (await this.notes.refreshRow(id))?.content === saved,
      onSaved: (saved) => {
        this.notes.rows = this.notes.rows.map((note) => (note.id === id ? { ...note, content: saved } : note))
      },
    })

  private write({ title, draftName, openingContent, path, params, isSaved, onSaved }: Writing) {
    const draft = new Draft(this, draftName, { content: openingContent })
    const send = async () => {
      const { content } = draft.form
      const hasHappened = () => isSaved(content)
      if (!(await draft.send(path, { ...params, content }, undefined, { hasHappened }))) return false
      onSaved?.(content)
      void this.notes.reload()
      return true
    }
    return showNotepadInput({ title, draft, openingContent, send })
  }

  deleteNotepad = async ({ id }: NotepadNewRecords) => {
    const asks = () => showSelectDialogNew('是否删除记事本', { title: '删除记事本', titleColor: 'var(--red)' })
    const hasHappened = async () => !(await this.notes.refreshRow(id))
    if (!(await this.submit(`/appapi/groupNotepad/delete/${id}`, { asks, hasHappened }))) return
    this.notes.rows = this.notes.rows.filter((note) => note.id !== id)
    await this.notes.reload()
  }
}

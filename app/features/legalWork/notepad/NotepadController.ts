import { BaseController } from '../../../core/BaseController'
import { reloadRow } from '../../../core/lists/reloadRow'
import { NotepadNewEntity, type NotepadNewRecords } from '../../../records/notepad'
import { openDialogWithDraft } from '../../../ui/dialogs/openDialogWithDraft'
import { SharedText } from '../../../ui/dialogs/SharedText'
import { showNotepadInput } from './showNotepadInput'

const textOf = ({ content }: NotepadNewRecords) => content ?? ''

/** The page is opened with the id of the group that the notes are about. */
export class NotepadController extends BaseController<string | undefined> {
  private readonly groupId = this.args ?? null

  readonly notes = this.pagesOf(NotepadNewEntity, '/appapi/groupNotepad/list', { getParams: () => ({ groupId: this.groupId }) })

  private sharedNote = (id: NotepadNewRecords['id']) => new SharedText(() => reloadRow(this.notes, id), textOf)

  addNotepad = () =>
    openDialogWithDraft(this.route, `note of ${this.groupId}`, { content: '' }, (draft) => {
      const send = async () => {
        const { content } = draft.form
        const hasHappened = async () => (await this.notes.refreshTop()).some((note) => note.content === content)
        const params = { groupId: this.groupId, content }
        const isSaved = await draft.send('/appapi/groupNotepad/add', params, undefined, { hasHappened })
        if (isSaved) void this.notes.reload() // the new note is at the top
        return isSaved
      }
      return showNotepadInput({ title: '新建记事本', draft, openingContent: '', send })
    })

  editNotepad = async ({ id }: NotepadNewRecords) => {
    const sharedText = this.sharedNote(id)
    const note = await sharedText.open()
    if (!note) return
    const openingContent = textOf(note)
    await openDialogWithDraft(this.route, `note ${id}`, { content: openingContent, before: openingContent }, (draft) => {
      const send = async () => {
        const { content, before } = draft.form
        const isSaved = await draft.send('/appapi/groupNotepad/update', { id, content }, undefined, sharedText.replacing(before, content))
        if (!isSaved) return false
        // Shows the new text at once, because the refresh may take long.
        this.notes.rows = this.notes.rows.map((note) => (note.id === id ? { ...note, content } : note))
        void this.notes.refreshInPlace()
        return true
      }
      return showNotepadInput({ title: '编辑记事本', draft, openingContent, send })
    })
  }

  deleteNotepad = async (note: NotepadNewRecords) => {
    const submitOptions = this.sharedNote(note.id).deleting(note, '是否删除记事本', { title: '删除记事本', titleColor: 'var(--red)' })
    if (!(await this.submit(`/appapi/groupNotepad/delete/${note.id}`, submitOptions))) return
    this.notes.rows = this.notes.rows.filter(({ id }) => id !== note.id)
    await this.notes.refreshInPlace()
  }
}

import { BaseController } from '../../../core/BaseController'
import { Draft } from '../../../core/Draft'
import { rowNow } from '../../../core/lists/rowNow'
import { navigator, watchPlace } from '../../../core/pages/navigator'
import { NotepadNewEntity, type NotepadNewRecords } from '../../../records/notepad'
import { mayDelete } from '../../../ui/dialogs/mayDelete'
import { mayReplace } from '../../../ui/dialogs/mayReplace'
import { showNotepadInput } from './showNotepadInput'

interface WrittenNote {
  content: string
  /** What it said when the user began. */
  before: string
}

interface Writing {
  title: string
  draftName: string
  openingContent: string
  path: string
  /** What goes with the text. */
  params: object
  /** Whether the text may take the place of what others have written since. */
  asks?: (note: WrittenNote) => Promise<boolean>
  /** Looks whether it is there, where the answer got lost. */
  isSaved: (content: string) => Promise<boolean>
  onSaved: (content: string) => void
}

const textOf = ({ content }: NotepadNewRecords) => content ?? ''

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
      onSaved: () => void this.notes.reload(), // it stands on top
    })

  editNotepad = async ({ id }: NotepadNewRecords) => {
    const isHere = watchPlace()
    const note = await this.noteNow(id)
    if (!note || !isHere()) return
    await this.write({
      title: '编辑记事本',
      draftName: `note ${id}`,
      openingContent: textOf(note),
      path: '/appapi/groupNotepad/update',
      params: { id },
      asks: ({ content, before }) => mayReplace({ before, written: content, read: () => this.noteNow(id), textOf }),
      isSaved: async (saved) => (await this.notes.refreshRow(id))?.content === saved,
      onSaved: (saved) => {
        // The list may be long in coming: what it shows until then is not to be the old text.
        this.notes.rows = this.notes.rows.map((note) => (note.id === id ? { ...note, content: saved } : note))
        void this.notes.refreshInPlace()
      },
    })
  }

  private noteNow = (id: NotepadNewRecords['id']) => this.waitFor(rowNow(this.notes, id))

  private async write({ title, draftName, openingContent, path, params, asks, isSaved, onSaved }: Writing) {
    // Lives as long as the editor, and closes that, not the page, once the same text has arrived from an earlier one.
    const writer = new BaseController(this.route)
    const draft = new Draft<WrittenNote>(writer, draftName, { content: openingContent, before: openingContent })
    const send = async () => {
      const written = { ...draft.form }
      const { content } = written
      const options = { asks: asks && (() => asks(written)), hasHappened: () => isSaved(content) }
      if (!(await draft.send(path, { ...params, content }, undefined, options))) return false
      onSaved(content)
      return true
    }
    const editor = showNotepadInput({ title, draft, openingContent, send })
    writer.complete = () => navigator.closeWithQuestions(editor.route)
    await editor.closed
    writer.close()
  }

  deleteNotepad = async (note: NotepadNewRecords) => {
    const { id } = note
    const row = { list: this.notes, row: note, textOf }
    const asks = () => mayDelete(row, '是否删除记事本', { title: '删除记事本', titleColor: 'var(--red)' })
    const hasHappened = async () => !(await this.notes.refreshRow(id))
    if (!(await this.submit(`/appapi/groupNotepad/delete/${id}`, { asks, hasHappened }))) return
    this.notes.rows = this.notes.rows.filter((note) => note.id !== id)
    await this.notes.refreshInPlace()
  }
}

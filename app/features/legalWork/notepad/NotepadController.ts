import { BaseController, quietly } from '../../../core/BaseController'
import { Draft } from '../../../core/Draft'
import { loading } from '../../../core/loading'
import { PagedList } from '../../../core/PagedList'
import { showTextToast } from '../../../core/toast'
import { NotepadNewEntity, type NotepadNewRecords } from '../../../records/notepad'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { showNotepadInput } from './showNotepadInput'

const pageSize = 10

interface Writing {
  title: string
  /** Of the draft. */
  name: string
  openingContent: string
  path: string
  /** What goes with the text. */
  params: object
}

/** Is opened with the id of the group that the notes are about. */
export class NotepadController extends BaseController<string | undefined> {
  private readonly groupId = this.args ?? null

  readonly notes = new PagedList(
    pageSize,
    (page) =>
      this.postRequest(NotepadNewEntity, '/appapi/groupNotepad/list', {
        params: { pageSize: page.pageSize, pageNum: page.pageNum, groupId: this.groupId },
        ...quietly,
      }),
    { rows: ({ records }) => records, hasMore: ({ hasNext, records }) => hasNext ?? records?.length === pageSize },
  )

  override onInit() {
    void loading.during(this.notes.reload())
  }

  addNotepad = () =>
    this.write({
      title: '新建记事本',
      name: `note of ${this.groupId}`,
      openingContent: '',
      path: '/appapi/groupNotepad/add',
      params: { groupId: this.groupId },
    })

  editNotepad = ({ id, content }: NotepadNewRecords) =>
    this.write({
      title: '编辑记事本',
      name: `note ${id}`,
      openingContent: content ?? '',
      path: '/appapi/groupNotepad/update',
      params: { id },
    })

  private write({ title, name, openingContent, path, params }: Writing) {
    const draft = new Draft(this, name, { content: openingContent })
    const known = new Set(this.notes.rows.map(({ id }) => id))
    let hasFailed = false
    /** The line may have been cut after a new note was saved, which is then not to be written twice. */
    const hasArrivedUnheard = async () => {
      await this.notes.refreshInPlace()
      const hasArrived = this.notes.rows.some((note) => !known.has(note.id) && note.content === draft.form.content)
      if (hasArrived) {
        draft.discard()
        showTextToast('操作成功')
      }
      return hasArrived
    }
    const send = async () => {
      if (hasFailed && (await hasArrivedUnheard())) return true
      if (await draft.send(path, { ...params, content: draft.form.content })) {
        void this.notes.reload()
        return true
      }
      hasFailed = true
      return hasArrivedUnheard()
    }
    return showNotepadInput({ title, draft, openingContent, send })
  }

  deleteNotepad = async ({ id }: NotepadNewRecords) => {
    const isSure = await showSelectDialogNew('是否删除记事本', { title: '删除记事本', titleColor: 'var(--red)' })
    if (isSure && (await this.submit(`/appapi/groupNotepad/delete/${id}`, { once: true }))) await this.notes.reload()
  }
}

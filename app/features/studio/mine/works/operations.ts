import { observable } from 'mobx'
import type { BaseController, ChangeOptions } from '../../../../core/BaseController'
import type { PagedList } from '../../../../core/lists/PagedList'
import { reloadRow } from '../../../../core/lists/reloadRow'
import { showSelectDialogNew } from '../../../../ui/dialogs/showSelectDialogNew'
import { bind } from '../../../../ui/fields/bind'
import type { WorkKind } from '../../shared/studioEvents'
import { showEditFigureNameDialog } from './showEditFigureNameDialog'
import type { WorkList } from './WorkList'
import { workKinds } from './workKinds'

/** What is needed to rename or delete a work. */
export interface EditableWork {
  kind: WorkKind
  workList: Pick<WorkList, 'service'> & { list: PagedList<any, any> }
  id: number | bigint | null
  name: string | null
  sex?: number | null
}

function renameRequestOf({ kind, id, sex }: EditableWork, name: string): [path: string, options: ChangeOptions] {
  if (kind === 'video') return ['/appapi/video/reName', { method: 'put', params: { name, id } }]
  if (kind === 'figure') return ['/appapi/figure/edit', { params: { sex, name, id } }]
  return ['/appapi/voice/edit', { params: { sex, voiceName: name, id } }]
}

const nameOf = (work: any) => work?.voiceName ?? work?.name

/** The dialog stays open until the new name is saved, so that the user does not have to type it again after a failure. */
export async function renameWork(controller: BaseController, work: EditableWork) {
  const input = observable({ name: work.name ?? '' })
  const { list } = work.workList
  const save = async () => {
    const { name } = input
    if (!name) return true
    const [path, options] = renameRequestOf(work, name)
    const hasHappened = async () => nameOf(await reloadRow(list, work.id)) === name
    const isDone = await controller.submit(path, { ...options, hasHappened })
    if (isDone) void list.refreshRow(work.id) // so that the list shows the new name, even if the dialog was closed
    return isDone
  }
  await showEditFigureNameDialog(bind(input, 'name'), save)
}

export async function deleteWork(controller: BaseController, { kind, id, workList }: EditableWork) {
  const { deleteQuestion, deletePath } = workKinds[kind]
  const confirm = () => showSelectDialogNew(deleteQuestion, { isDangerous: true })
  const { list, service } = workList
  const hasHappened = async () => (await reloadRow(list, id)) === null && workList.service === service
  if (await controller.submit(deletePath + encodeURIComponent(String(id)), { confirm, hasHappened })) await list.refreshRow(id)
}

import { DialogBody } from '../../../ui/dialogs/DialogBody'
import { showConfirmDialog } from '../../../ui/dialogs/showConfirmDialog'

const title = '操作提示'

/** Asks whether to restore an unsaved change. Otherwise the form begins with the stored data. */
export const confirmRestoringChanges = () =>
  showConfirmDialog(<DialogBody title={title}>上次的修改还未保存，是否继续修改？</DialogBody>, {
    label: title,
    cancelText: '不用了',
    sureText: '继续修改',
    isDangerous: true,
  })

import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'

/** What stands in a form is what is stored. An earlier change that was never saved comes back only if the user wants it to. */
export const goesOnWithChange = () =>
  showSelectDialogNew('上次的修改还未保存，是否继续修改？', { title: '操作提示', cancelText: '不用了', sureText: '继续修改' })

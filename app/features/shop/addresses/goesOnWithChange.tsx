import { DialogBody } from '../../../ui/dialogs/DialogBody'
import { showChoice } from '../../../ui/dialogs/showChoice'

const title = '操作提示'

/** What stands in a form is what is stored. An earlier change that was never saved comes back only if the user wants it to. */
export const goesOnWithChange = () =>
  showChoice(<DialogBody title={title}>上次的修改还未保存，是否继续修改？</DialogBody>, {
    label: title,
    cancelText: '不用了',
    sureText: '继续修改',
    isDangerous: true,
  })

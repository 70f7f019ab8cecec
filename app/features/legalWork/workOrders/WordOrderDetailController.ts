import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { showErrorToast } from '../../../core/pages/toast'
import { id } from '../../../records/mapping'
import { WordOrderDetailEntity } from '../../../records/workOrders'
import { DeliveredFiles } from './DeliveredFiles'

/** The page is opened with the work order's id; a card in a chat may lack it. */
export class WordOrderDetailController extends BaseController {
  readonly id = id.fromJson(this.args)
  readonly detail = this.remoteValue(WordOrderDetailEntity, `/appapi/serviceLog/details/${this.id}`, {
    isManual: this.id === null,
    onLoaded: ({ fileList }) => {
      this.files = new DeliveredFiles(`工单${this.id}`, fileList ?? [])
    },
  })
  @observable accessor files: DeliveredFiles | null = null
  /** Kept until the files were sent. */
  @observable accessor email = ''

  /** Resolves to whether the files were sent. */
  sendMail = async (): Promise<boolean> => {
    const { id, email } = this
    if (!email) return showErrorToast('请输入邮箱')
    const isSent = await this.submit('/appapi/serviceLog/sendMail', { params: { id, email } }, '发送成功')
    if (isSent && this.email === email) this.email = ''
    return isSent
  }
}

import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { refuse } from '../../../core/pages/toast'
import { id } from '../../../records/mapping'
import { WordOrderDetailEntity } from '../../../records/workOrders'
import { DeliveredFiles } from './DeliveredFiles'

/** Is opened with the work order's id; a card in a chat may lack it. */
export class WordOrderDetailController extends BaseController {
  readonly id = id.fromJson(this.args)
  @observable accessor detail: WordOrderDetailEntity | null = null
  @observable accessor files: DeliveredFiles | null = null
  /** Stays until something was sent there. */
  @observable accessor email = ''

  override onInit() {
    if (this.id !== null) this.readPage(this.getWordOrderDetail)
  }

  getWordOrderDetail = async () => {
    const { result } = await this.postRequest(WordOrderDetailEntity, `/appapi/serviceLog/details/${this.id}`)
    if (!result) return
    this.detail = result
    this.files = new DeliveredFiles(`工单${this.id}`, result.fileList ?? [])
  }

  /** Answers whether the files are on their way to the address. */
  sendMail = async (): Promise<boolean> => {
    const { id, email } = this
    if (!email) return refuse('请输入邮箱')
    const isSent = await this.submit('/appapi/serviceLog/sendMail', { params: { id, email } }, '发送成功')
    if (isSent && this.email === email) this.email = ''
    return isSent
  }
}

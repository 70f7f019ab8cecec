import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { ImLoginAccount } from '../../../core/events'
import { pushNamed, removeRouteUntil } from '../../../core/pages/navigator'
import { showErrorToast } from '../../../core/pages/toast'
import type { Conversation } from '../../../platform/chat'
import type { SaffSeatImEntity } from '../../../records/soldBills'
import { CloudImTools } from '../../../services/chat/CloudImTools'

/** The names of the shared customer-service accounts ("seats"), in the order of their numbers. */
export const seatNames = ['在线咨询', '合同代写', '律师函', '合同审核', '借款纠纷', '我要打官司']

interface Seats {
  dataList: (SaffSeatImEntity | null)[] | null
  /** The number of the account to show first, from 1. */
  index: number
}

/**
 * Lets an employee chat with customers from one of the shared accounts. While the page is open, the app is logged in to the chat
 * service with that account.
 */
export class ServiceDepartmentController extends BaseController<Seats> {
  /** The number of the selected account. */
  @observable accessor index = this.args.index
  /** The number of the account that is logged in; 0 for the user's own, null while unknown. */
  @observable accessor loggedInIndex: number | null = null
  /** True if the last login to a shared account has failed, or was ended by a login on another device. */
  @observable accessor hasFailed = false
  private isChanging = false

  get currentSeat() {
    return this.args.dataList?.[this.index - 1]
  }

  get isSeatLogin() {
    return this.loggedInIndex === this.index
  }

  override onInit() {
    this.addCleanup(ImLoginAccount.on(this.handleLogin))
    if (CloudImTools.isMainImLogin) void this.logIn()
  }

  /** Logs in with the user's own account again. */
  override onClose() {
    void CloudImTools.initIm()
  }

  /**
   * Called after each login to the chat service. After the first login with the user's own account, logs in with the shared one.
   * A later login with the user's own account means that another device has taken over the shared account. Then closes the open
   * chats, so that the user does not continue them in their own name.
   */
  private handleLogin = ({ imIndex }: { imIndex: number }) => {
    const hadSeat = this.loggedInIndex !== null
    this.loggedInIndex = imIndex
    this.hasFailed = imIndex === 0 && hadSeat
    if (this.hasFailed) removeRouteUntil('/serviceDepartment')
    else if (imIndex === 0) void this.logIn()
  }

  chooseSeat = (index: number) => {
    if (this.loggedInIndex === null && !this.hasFailed) return
    if (!this.args.dataList?.[index - 1]) return void showErrorToast('该坐席暂未开通')
    this.index = index
    void this.logIn()
  }

  /** Runs one login at a time. If the user selects other accounts meanwhile, only the last of them logs in next. */
  logIn = async () => {
    if (this.isChanging) return
    this.isChanging = true
    this.hasFailed = false
    let attemptedIndex: number
    do {
      attemptedIndex = this.index
      const { imAccountNo, imUserSig } = this.currentSeat ?? {}
      await CloudImTools.imLogin(imAccountNo, imUserSig, { imIndex: attemptedIndex, loginImMainAccount: false })
      await null // so that `handleLogin` has updated `loggedInIndex`, which `isSeatLogin` reads
    } while (attemptedIndex !== this.index && !this.isClosed)
    this.isChanging = false
    this.hasFailed = !this.isSeatLogin
  }

  openConversation = (selectedConversation: Conversation) =>
    void pushNamed('/chat', { args: { selectedConversation, imToken: this.currentSeat?.imUserSig }, preventDuplicates: false })
}

import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { ImLoginAccount } from '../../../core/events'
import { pushNamed, removeRouteUntil } from '../../../core/pages/navigator'
import { refuse } from '../../../core/pages/toast'
import type { Conversation } from '../../../platform/chat'
import type { SaffSeatImEntity } from '../../../records/soldBills'
import { CloudImTools } from '../../../services/chat/CloudImTools'

/** The seats, in their order. */
export const seatNames = ['在线咨询', '合同代写', '律师函', '合同审核', '借款纠纷', '我要打官司']

interface Seats {
  dataList: (SaffSeatImEntity | null)[] | null
  /** The seat to begin with, counted from 1. */
  index: number
}

/** Lets a member of customer service speak for one seat after the other. While the page is open, the chat is the seat's. */
export class ServiceDepartmentController extends BaseController<Seats> {
  /** The seat that the user has chosen. */
  @observable accessor index = this.args.index
  /** The one whose account is logged in; 0 is the user's own. */
  @observable accessor heldIndex: number | null = null
  /** The last login has ended, and the seat is not there. */
  @observable accessor hasFailed = false
  private isChanging = false

  get currentSeat() {
    return this.args.dataList?.[this.index - 1]
  }

  get isSeatLogin() {
    return this.heldIndex === this.index
  }

  override onInit() {
    this.untilClosed(ImLoginAccount.on(this.follow))
    if (CloudImTools.isMainImLogin) void this.logIn()
  }

  /** Whatever is sent from now on comes from the user themselves. */
  override onClose() {
    void CloudImTools.initIm()
  }

  /**
   * The page may have waited for the user's own account. Where that comes back in place of a seat, somebody else has taken the
   * seat: a chat that is open there closes, so that the user does not go on in it under their own name.
   */
  private follow = ({ imIndex }: { imIndex: number }) => {
    const hadSeat = this.heldIndex !== null
    this.heldIndex = imIndex
    this.hasFailed = imIndex === 0 && hadSeat
    if (this.hasFailed) removeRouteUntil('/serviceDepartment')
    else if (imIndex === 0) void this.logIn()
  }

  chooseSeat = (index: number) => {
    if (this.heldIndex === null && !this.hasFailed) return
    if (!this.args.dataList?.[index - 1]) return void refuse('该坐席暂未开通')
    this.index = index
    void this.logIn()
  }

  /** One login at a time; of several seats that were tapped meanwhile, the last. */
  logIn = async () => {
    if (this.isChanging) return
    this.isChanging = true
    this.hasFailed = false
    let tried: number
    do {
      tried = this.index
      const { imAccountNo, imUserSig } = this.currentSeat ?? {}
      await CloudImTools.imLogin(imAccountNo, imUserSig, { imIndex: tried, loginImMainAccount: false })
      await null // the event about it comes first
    } while (tried !== this.index && !this.isClosed)
    this.isChanging = false
    this.hasFailed = !this.isSeatLogin
  }

  openConversation = (selectedConversation: Conversation) =>
    void pushNamed('/chat', { args: { selectedConversation, imToken: this.currentSeat?.imUserSig }, preventDuplicates: false })
}

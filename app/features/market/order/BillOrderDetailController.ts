import { observable } from 'mobx'
import { StorageManager } from '../../../core/account/StorageManager'
import { BaseController, type RequestVisibility, withoutIndicator } from '../../../core/BaseController'
import { type PageName, pushNamed } from '../../../core/pages/navigator'
import { showErrorToast } from '../../../core/pages/toast'
import { RemoteValue } from '../../../core/remoteValues/RemoteValue'
import { list } from '../../../records/mapping'
import { BillTagEntity } from '../../../records/marketBills'
import type { OrderDetailBillEntity } from '../../../records/marketOrders'
import { awaitedPayments } from '../../../services/payments/AwaitedPayments'
import { LawMarketOrderPush } from '../../../services/push/GeTuiTools'
import { RemoteOptions } from '../../../ui/choices/RemoteOptions'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { changeOrder, type OrderId, readMarketOrder } from '../shared/changeOrder'
import { confirmCompletion } from '../shared/confirmCompletion'
import { marketOrderStatuses } from '../shared/marketOrderState'
import { showChoices } from '../shared/showChoices'
import { actionsFor, type MarketOrderAction } from './actionsFor'
import { ensureCanOffer } from './ensureCanOffer'

/** The details of an order, for its publisher or for a lawyer. The page is opened with the order's id. */
export class BillOrderDetailController extends BaseController<OrderId> {
  readonly source = this.attachValue(
    new RemoteValue({
      request: (_, visibility: RequestVisibility) => readMarketOrder(this, this.args, visibility),
      onLoaded: ({ isSelf }) => isSelf && this.reasons.preload(),
    }),
    { followsChanges: true },
  )
  private readonly reasons = new RemoteOptions(this, list(BillTagEntity), '/appapi/tag/getSelectData/cancel_reason')
  /** Why the order is revoked: an option or a typed text. It is kept while the sheet is closed. */
  private readonly reason = observable({ chosen: null as string | null, other: '' })

  override onInit() {
    this.addCleanup(LawMarketOrderPush.on(({ orderId }) => orderId === String(this.args) && void this.refresh()))
  }

  get order() {
    return this.source.value
  }

  refresh = () => this.source.load(withoutIndicator)

  get actions(): MarketOrderAction[] {
    return this.order ? actionsFor(this.order, StorageManager.isUseLawMarket === true) : []
  }

  runAction = (action: MarketOrderAction) => {
    const order = this.order!
    const { id, hasRecruited } = order
    const handlers: Record<MarketOrderAction, () => unknown> = {
      offer: () => this.offer(id),
      takeBackOffer: () => (StorageManager.isUseLawMarket ? this.takeBackOffer(id) : this.offer(id, hasRecruited)),
      revoke: () => this.revoke(order),
      keep: () => this.cancelRevocation(id),
      complete: () => this.completeOrder(id),
      refund: () => this.openAndRefresh('/billRefund', id),
      complain: () => pushNamed('/billFeedBack', { args: id }),
    }
    return handlers[action]()
  }

  /** Opens a page, and refreshes the order afterwards. After the refund page, only if a refund was requested. */
  private async openAndRefresh(page: PageName, id: OrderId) {
    const result = await pushNamed(page, { args: id })
    if (result !== undefined || page !== '/billRefund') await this.refresh()
  }
  openApplicants = () => this.openAndRefresh('/enlistLawyerList', this.order!.id)

  private async offer(id: OrderId, hasRecruited?: boolean | null) {
    if (!(await ensureCanOffer(this))) return
    await (hasRecruited ? this.takeBackOffer(id) : this.openAndRefresh('/enlist', id))
  }

  private async takeBackOffer(id: OrderId) {
    const confirm = () => showSelectDialogNew('确定取消应征')
    const path = `/appapi/lawMarketOrderRecruited/cancel/${id}`
    if (await changeOrder(this, id, { path, params: null, confirm, isDone: ({ hasRecruited }) => !hasRecruited })) await this.refresh()
  }

  private async revoke({ id, orderRecruitedList: applicants }: OrderDetailBillEntity) {
    if (!awaitedPayments.canPayOrChange('market', String(id))) return
    const reasons = await this.reasons.get()
    if (!reasons) return
    const { reason } = this
    await showChoices('请选择协作类型', {
      isDangerous: true,
      note: applicants?.length ? `应征律师：${applicants.map(({ nickname }) => nickname).join('、')}` : undefined,
      choices: reasons,
      name: ({ tagKey }) => tagKey,
      isChosen: ({ tagKey }) => tagKey === reason.chosen,
      onTap: ({ tagKey }) => {
        reason.chosen = tagKey
      },
      other: {
        get value() {
          return reason.other
        },
        onChange: (other) => Object.assign(reason, { other, chosen: other ? null : reason.chosen }),
      },
      onSure: () => this.sendRevocation(id, reason.chosen ?? reason.other),
    })
  }

  /** Refreshes the order even if the sheet was closed before the response. */
  private async sendRevocation(id: OrderId, cancelReason: string) {
    if (!cancelReason) return showErrorToast('请选择撤单原因')
    const isDone = await changeOrder(this, id, {
      path: '/appapi/lawMarketOrder/cancel',
      params: { id, cancelReason },
      isDone: ({ orderStatus }) => orderStatus === marketOrderStatuses.beingRevoked,
    })
    if (isDone) void this.refresh()
    return isDone
  }

  private async cancelRevocation(id: OrderId) {
    const confirm = () => showSelectDialogNew('是否取消撤单', { title: '确定撤单' })
    const isDone = ({ orderStatus }: OrderDetailBillEntity) => orderStatus === marketOrderStatuses.open
    if (await changeOrder(this, id, { path: '/appapi/lawMarketOrder/removeCancel', confirm, isDone })) await this.refresh()
  }

  private async completeOrder(id: OrderId) {
    if (await confirmCompletion(this, id)) this.complete()
  }
}

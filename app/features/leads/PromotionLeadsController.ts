import { BaseController } from '../../core/BaseController'
import { JsBackRefreshData } from '../../core/events'
import { FilteredLists } from '../../core/lists/FilteredLists'
import { reloadRow } from '../../core/lists/reloadRow'
import { openOrReturnTo } from '../../core/pages/openOrReturnTo'
import { PromotionLeadsEntity, type PromotionLeadsRows } from '../../records/promotionLeads'
import { showSelectDialogNew } from '../../ui/dialogs/showSelectDialogNew'

export const leadTabs = ['未跟进', '已跟进']

export class PromotionLeadsController extends BaseController {
  readonly leads = new FilteredLists(this, {}, () =>
    leadTabs.map((_, isFollow) => this.pagesOf(PromotionLeadsEntity, '/appapi/promotionClue/list', { getParams: () => ({ isFollow }) })),
  )

  override onInit() {
    this.addCleanup(JsBackRefreshData.on(() => void this.leads.refreshInPlace()))
  }

  followUp = async ({ id }: PromotionLeadsRows) => {
    const confirm = () => showSelectDialogNew('确认该客户已完成跟进了吗', { title: '确认跟进', isDangerous: true })
    const [newLeads] = this.leads.lists
    const hasHappened = async () => (await reloadRow(newLeads!, id)) === null
    if (await this.submit('/appapi/promotionClue/follow', { confirm, params: { id }, hasHappened })) await this.leads.refreshInPlace()
  }

  openTemplates = () => openOrReturnTo(this, '/marketingTemplate')
}

import { observable, observableRef } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { pushNamed } from '../../../core/pages/navigator'
import { WordOrderListEntity, type WordOrderListRows } from '../../../records/workOrders'
import { showDropDown } from '../../../ui/sheets/showDropDown'
import { statusFilters } from './statusFilters'

/** The page is opened with the id of the group that ordered the work. */
export class WordOrderSearchController extends BaseController<string | undefined> {
  @observable accessor searchKey = ''
  @observableRef accessor chosenStatus = statusFilters[0]!

  readonly wordOrders = this.pagesOf(WordOrderListEntity, '/appapi/serviceLog/list', {
    getParams: () => ({ status: this.chosenStatus.status, groupId: this.args ?? null, searchKey: this.searchKey }),
  })

  search = () => this.showLoadingDuring(this.wordOrders.reload())

  chooseStatus = async () => {
    const chosen = await showDropDown('工单状态', statusFilters, this.chosenStatus.name)
    if (!chosen || chosen === this.chosenStatus) return
    this.chosenStatus = chosen
    await this.search()
  }

  openWordOrder = ({ id }: WordOrderListRows) => void pushNamed('/wordOrderDetail', { args: id })
}

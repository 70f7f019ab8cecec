import { BaseController } from '../../../core/BaseController'
import { FilteredLists } from '../../../core/lists/FilteredLists'
import { BillLodingEntity } from '../../../records/soldBills'

/** The review states of submitted sales, in the order of the tabs. */
export const billStates = [
  { name: '待审核', status: 1 },
  { name: '待补充', status: 4 },
  { name: '已驳回', status: 2 },
  { name: '已提单', status: 3 },
]

export class BillListController extends BaseController {
  readonly bills = new FilteredLists(this, {}, () =>
    billStates.map(({ status }) =>
      this.pagesOf(BillLodingEntity, '/appapi/billLading/list', { method: 'get', getParams: () => ({ status }) }),
    ),
  )
}

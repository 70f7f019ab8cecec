import { BaseController } from '../../../core/BaseController'
import { FilteredLists } from '../../../core/lists/FilteredLists'
import { ServiceRecordsEntity } from '../../../records/digitalHumanAccount'

/** The tabs, each with the type of its services. */
const tabs: [label: string, serviceType: number | null][] = [
  ['全部', null],
  ['形象克隆', 1],
  ['创作视频', 2],
  ['声音克隆', 3],
  ['AI文案', 5],
]
export const tabLabels = tabs.map(([label]) => label)

export class ServiceDetailController extends BaseController {
  readonly records = new FilteredLists(this, {}, () =>
    tabs.map(([, serviceType]) =>
      this.pagesOf(ServiceRecordsEntity, '/appapi/humanUser/getServiceRecord', { getParams: () => ({ serviceType }) }),
    ),
  )
}

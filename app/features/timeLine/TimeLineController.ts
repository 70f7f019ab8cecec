import { observable } from 'mobx'
import { BaseController } from '../../core/BaseController'
import { refuse } from '../../core/pages/toast'
import { any } from '../../records/mapping'
import { TimeLineEntity } from '../../records/resources'
import { showDatePicker, usualDates } from '../../ui/dates/showDatePicker'
import { showPickerModal } from '../../ui/sheets/showPickerModal'
import { groupsIn, type TimeLineGroupEntity } from './groups'
import { emptyFilter, paramsOf, types } from './TimeLineFilter'

export class TimeLineController extends BaseController {
  readonly filter = observable({ ...emptyFilter }, {}, { deep: false })
  @observable accessor groups: TimeLineGroupEntity[] = []

  readonly posts = this.pagesOf(TimeLineEntity, '/appapi/crm/moments/list', { method: 'get', by: () => paramsOf(this.filter) })

  override onInit() {
    void this.search()
  }

  search = () => this.waitFor(this.posts.reload())

  reset = () => {
    Object.assign(this.filter, emptyFilter)
  }

  /** Answers whether they are there. */
  getTimeLineGroupTree = async (): Promise<boolean> => {
    let hasFailed = false
    const onFail = (text: string) => {
      hasFailed = true
      refuse(text)
    }
    const { result } = await this.getRequest(any, '/appapi/crm/group/tree?bizType=1', { onFail })
    if (!hasFailed) this.groups = groupsIn(result)
    return !hasFailed
  }

  chooseType = async () => {
    const items = types.map((type) => ({ ...type, categoryName: type.name }))
    const index = types.findIndex(({ type }) => type === this.filter.type?.type)
    const chosen = await showPickerModal(items, { title: '请选择类型', index })
    if (chosen) this.filter.type = chosen
  }

  chooseGroup = (group: TimeLineGroupEntity) => {
    this.filter.group = group
  }

  chooseStart = async () => {
    const { startTime, endTime } = this.filter
    const day = await showDatePicker({ ...usualDates, start: startTime ? new Date(startTime) : undefined })
    if (!day) return
    if (endTime && day > endTime) return refuse('开始时间不能大于结束时间！')
    this.filter.startTime = day
  }

  chooseEnd = async () => {
    const { startTime, endTime } = this.filter
    const day = await showDatePicker({ ...usualDates, start: endTime ? new Date(endTime) : undefined })
    if (!day) return
    if (startTime && day < startTime) return refuse('结束时间不能小于开始时间！')
    this.filter.endTime = day
  }
}

import { BaseController } from '../../core/BaseController'
import { FilteredLists } from '../../core/lists/FilteredLists'
import { any } from '../../records/mapping'
import { TimeLineEntity } from '../../records/resources'
import { emptyValues, FieldSet } from '../../ui/forms/FieldSet'
import { groupsIn } from './groups'
import { timeLineFilter, timeLineParams } from './TimeLineFilter'

export class TimeLineController extends BaseController {
  readonly posts = new FilteredLists(this, emptyValues(timeLineFilter), (filter) => [
    this.pagesOf(TimeLineEntity, '/appapi/crm/moments/list', { method: 'get', getParams: () => timeLineParams(filter()) }),
  ])
  readonly filter = new FieldSet(timeLineFilter, this.posts.filter)
  readonly groupTree = this.remoteValue(any, '/appapi/crm/group/tree?bizType=1', { method: 'get', isManual: true })

  get groups() {
    return groupsIn(this.groupTree.value)
  }
}

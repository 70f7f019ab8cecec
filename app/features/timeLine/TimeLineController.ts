import { BaseController } from '../../core/BaseController'
import { FilteredLists } from '../../core/lists/FilteredLists'
import { any } from '../../records/mapping'
import { TimeLineEntity } from '../../records/resources'
import { emptyValues, FilledRows } from '../../ui/forms/FilledRows'
import { groupsIn } from './groups'
import { paramsOf, timeLineFilter } from './TimeLineFilter'

export class TimeLineController extends BaseController {
  readonly posts = new FilteredLists(this, emptyValues(timeLineFilter), (filter) => [
    this.pagesOf(TimeLineEntity, '/appapi/crm/moments/list', { method: 'get', by: () => paramsOf(filter) }),
  ])
  readonly filter = new FilledRows(timeLineFilter, this.posts.filter)
  readonly groupTree = this.answerOf(any, '/appapi/crm/group/tree?bizType=1', { method: 'get', isReadLater: true })

  get groups() {
    return groupsIn(this.groupTree.value)
  }
}

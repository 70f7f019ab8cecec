import { observable } from 'mobx'
import { ResourceLibEntity } from '../../../records/resources'
import { ResourceController } from '../files/ResourceController'

export class ResourceSearchController extends ResourceController {
  @observable accessor keyword = ''
  /** What the list was found by. */
  @observable accessor searched = ''

  readonly entries = this.pagesOf(ResourceLibEntity, '/appapi/resourceLibrary/list', {
    method: 'get',
    by: () => ({ resourceName: this.keyword }),
    isReadLater: true,
  })

  search = async () => {
    if (this.keyword) await this.waitFor(this.refresh())
  }

  refresh = async () => {
    const { keyword } = this
    const hasCome = await this.entries.reload()
    if (hasCome) this.searched = keyword
    return hasCome
  }
}

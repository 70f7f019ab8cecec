import { observable, reaction } from 'mobx'
import { ResourceLibEntity } from '../../../records/resources'
import { ResourceController } from '../files/ResourceController'

export class ResourceSearchController extends ResourceController {
  @observable accessor keyword = ''
  /** The keyword of the results that are shown. */
  @observable accessor searched = ''
  private requestedKeyword = ''

  readonly entries = this.pagesOf(ResourceLibEntity, '/appapi/resourceLibrary/list', {
    method: 'get',
    by: () => {
      this.requestedKeyword = this.keyword
      return { resourceName: this.requestedKeyword }
    },
    isReadLater: true,
  })

  override onInit() {
    const updateSearched = () => {
      this.searched = this.requestedKeyword
    }
    this.untilClosed(reaction(() => this.entries.rows, updateSearched))
  }

  search = async () => {
    if (this.keyword) await this.waitFor(this.entries.reload())
  }
}

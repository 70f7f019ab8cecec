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
    getParams: () => {
      this.requestedKeyword = this.keyword
      return { resourceName: this.requestedKeyword }
    },
    isManual: true,
  })

  override onInit() {
    const updateSearched = () => {
      this.searched = this.requestedKeyword
    }
    this.addCleanup(reaction(() => this.entries.rows, updateSearched))
  }

  search = async () => {
    if (this.keyword) await this.showLoadingDuring(this.entries.reload())
  }
}

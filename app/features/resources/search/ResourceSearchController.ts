import { observable, reaction } from 'mobx'
import { ResourceLibEntity } from '../../../records/resources'
import { ResourceController } from '../files/ResourceController'

export class ResourceSearchController extends ResourceController {
  @observable accessor keyword = ''
  /** What the list was found by. */
  @observable accessor searched = ''
  private asked = ''

  readonly entries = this.pagesOf(ResourceLibEntity, '/appapi/resourceLibrary/list', {
    method: 'get',
    by: () => {
      this.asked = this.keyword
      return { resourceName: this.asked }
    },
    isReadLater: true,
  })

  override onInit() {
    const takeWord = () => {
      this.searched = this.asked
    }
    this.untilClosed(reaction(() => this.entries.rows, takeWord))
  }

  search = async () => {
    if (this.keyword) await this.waitFor(this.entries.reload())
  }
}

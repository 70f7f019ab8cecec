import { ResourceLibEntity, type ResourceLibRows } from '../../../records/resources'
import { levelsTo } from '../../../ui/paths/levelsTo'
import { LibraryDownloads } from '../downloads/LibraryDownloads'
import { ResourceController } from '../files/ResourceController'

export class ResourceLibController extends ResourceController<ResourceLibRows | undefined> {
  readonly entries = this.pagesOf(ResourceLibEntity, '/appapi/resourceLibrary/list', {
    method: 'get',
    by: () => ({ parentId: this.args?.id ?? null }),
  })
  readonly path = levelsTo(this.route, '/resourceLibSearch', ({ resourceName }: ResourceLibRows) => resourceName)

  override onInit() {
    void LibraryDownloads.goOn()
  }
}

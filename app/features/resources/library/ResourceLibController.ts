import { ResourceLibEntity, type ResourceLibRows } from '../../../records/resources'
import { breadcrumbsTo } from '../../../ui/paths/breadcrumbsTo'
import { LibraryDownloads } from '../downloads/LibraryDownloads'
import { ResourceController } from '../files/ResourceController'

export class ResourceLibController extends ResourceController<ResourceLibRows | undefined> {
  readonly entries = this.pagesOf(ResourceLibEntity, '/appapi/resourceLibrary/list', {
    method: 'get',
    getParams: () => ({ parentId: this.args?.id ?? null }),
  })
  readonly path = breadcrumbsTo(this.route, '/resourceLibSearch', ({ resourceName }: ResourceLibRows) => resourceName)

  override onInit() {
    void LibraryDownloads.restoreInterrupted()
  }
}

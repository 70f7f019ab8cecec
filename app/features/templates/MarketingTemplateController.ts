import { observableRef } from 'mobx'
import { BaseController } from '../../core/BaseController'
import { FilteredLists } from '../../core/lists/FilteredLists'
import { openOrReturnTo } from '../../core/pages/openOrReturnTo'
import { list } from '../../records/mapping'
import { MarketingCatalogEntity, MarketingTemplateEntity, type MarketingTemplateRows } from '../../records/resources'
import { chooseCatalog } from './chooseCatalog'

export class MarketingTemplateController extends BaseController {
  readonly catalogs = this.remoteValue(list(MarketingCatalogEntity), '/appapi/resourceLibrary/getMarketingCatalog', {
    method: 'get',
    onLoaded: (catalogs) => catalogs.length > 0 && this.createTemplateLists(catalogs),
  })
  /** A list for each catalog, or null until the catalogs have loaded. */
  @observableRef accessor templates: FilteredLists<MarketingTemplateRows, object> | null = null

  private createTemplateLists(catalogs: MarketingCatalogEntity[]) {
    this.templates = new FilteredLists(this, {}, () => catalogs.map(({ id }) => this.templatesOf(id)))
  }

  private templatesOf(id: MarketingCatalogEntity['id']) {
    return this.pagesOf(MarketingTemplateEntity, '/appapi/resourceLibrary/getMarketingTemplate', {
      method: 'get',
      getParams: () => ({ id }),
    })
  }

  selectCatalog = (index: number) => {
    if (index !== this.templates?.tab) this.templates?.selectTab(index)
  }

  changeCatalog = async () => {
    const index = await chooseCatalog(this.catalogs.value!, this.templates!.tab)
    if (index !== undefined) this.selectCatalog(index)
  }

  openLeads = () => openOrReturnTo(this, '/promotionLeads')
}

import { observableRef } from 'mobx'
import { BaseController } from '../../core/BaseController'
import { TabbedLists } from '../../core/lists/TabbedLists'
import { openOrReturn } from '../../core/pages/openOrReturn'
import { list } from '../../records/mapping'
import { MarketingCatalogEntity, MarketingTemplateEntity, type MarketingTemplateRows } from '../../records/resources'
import { showCatalogs } from './showCatalogs'

export class MarketingTemplateController extends BaseController {
  readonly catalogs = this.answerOf(list(MarketingCatalogEntity), '/appapi/resourceLibrary/getMarketingCatalog', {
    method: 'get',
    take: (catalogs) => catalogs.length > 0 && this.listTemplates(catalogs),
  })
  /** One list a catalog, once it is known which there are. */
  @observableRef accessor templates: TabbedLists<MarketingTemplateRows, object> | null = null

  private listTemplates(catalogs: MarketingCatalogEntity[]) {
    this.templates = new TabbedLists(this, {}, () => catalogs.map(({ id }) => this.templatesOf(id)))
    void this.templates.search()
  }

  private templatesOf(id: MarketingCatalogEntity['id']) {
    return this.pagesOf(MarketingTemplateEntity, '/appapi/resourceLibrary/getMarketingTemplate', { method: 'get', by: () => ({ id }) })
  }

  selectCatalog = (index: number) => {
    if (index !== this.templates?.tab) this.templates?.selectTab(index)
  }

  chooseCatalog = async () => {
    const index = await showCatalogs(this.catalogs.value!, this.templates!.tab)
    if (index !== undefined) this.selectCatalog(index)
  }

  openLeads = () => openOrReturn(this, '/promotionLeads')
}

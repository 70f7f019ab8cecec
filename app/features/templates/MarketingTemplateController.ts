import { observableRef } from 'mobx'
import { BaseController } from '../../core/BaseController'
import { TabbedLists } from '../../core/lists/TabbedLists'
import { openOrReturn } from '../../core/pages/openOrReturn'
import { list } from '../../records/mapping'
import { MarketingCatalogEntity, MarketingTemplateEntity, type MarketingTemplateRows } from '../../records/resources'
import { showCatalogs } from './showCatalogs'

export class MarketingTemplateController extends BaseController {
  catalogs: MarketingCatalogEntity[] = []
  /** One list a catalog, once it is known which there are. */
  @observableRef accessor templates: TabbedLists<MarketingTemplateRows, object> | null = null

  override onInit() {
    this.readPage(this.getMarketingCatalog)
  }

  getMarketingCatalog = async () => {
    const { result } = await this.getRequest(list(MarketingCatalogEntity), '/appapi/resourceLibrary/getMarketingCatalog')
    if (!result?.length) return
    this.catalogs = result
    this.templates = new TabbedLists(this, {}, () => result.map(({ id }) => this.templatesOf(id)))
    await this.templates.search()
  }

  private templatesOf(id: MarketingCatalogEntity['id']) {
    return this.pagesOf(MarketingTemplateEntity, '/appapi/resourceLibrary/getMarketingTemplate', { method: 'get', by: () => ({ id }) })
  }

  selectCatalog = (index: number) => {
    if (index !== this.templates?.tab) this.templates?.selectTab(index)
  }

  chooseCatalog = async () => {
    const index = await showCatalogs(this.catalogs, this.templates!.tab)
    if (index !== undefined) this.selectCatalog(index)
  }

  openLeads = () => openOrReturn(this, '/promotionLeads')
}

import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { list } from '../../../records/mapping'
import { ShopCategoryEntity } from '../../../records/shop'

const path = '/appapi/mallCategory/list'

export class ClassifyController extends BaseController {
  @observable accessor selectedId: ShopCategoryEntity['id'] = null

  readonly topCategories = this.allOf(list(ShopCategoryEntity), path, { method: 'get' })
  readonly subCategories = this.allOf(list(ShopCategoryEntity), path, { method: 'get', by: () => ({ parentId: this.selectedId }) })

  override onInit() {
    this.readPage(this.load, () => this.topCategories.status === 'reloadFailed')
  }

  load = async () => {
    await this.topCategories.reload()
    const [first] = this.topCategories.rows
    if (first) this.select(first)
  }

  select = ({ id }: ShopCategoryEntity) => {
    if (id !== this.selectedId) this.subCategories.clear()
    this.selectedId = id
    void this.subCategories.reload()
  }
}

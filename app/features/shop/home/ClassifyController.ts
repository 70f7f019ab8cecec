import { observable } from 'mobx'
import { BaseController, quietly } from '../../../core/BaseController'
import { list } from '../../../records/mapping'
import { ShopCategoryEntity } from '../../../records/shop'

const path = '/appapi/mallCategory/list'

export class ClassifyController extends BaseController {
  @observable accessor selectedId: ShopCategoryEntity['id'] = null

  readonly topCategories = this.remoteValue(list(ShopCategoryEntity), path, {
    method: 'get',
    onLoaded: ([firstCategory]) => firstCategory && this.select(firstCategory),
    ...quietly,
  })
  readonly subCategories = this.allOf(list(ShopCategoryEntity), path, {
    method: 'get',
    getParams: () => ({ parentId: this.selectedId }),
    isManual: true,
  })

  select = ({ id }: ShopCategoryEntity) => {
    if (id !== this.selectedId) this.subCategories.clear()
    this.selectedId = id
    void this.subCategories.reload()
  }
}

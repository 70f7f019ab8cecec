import { BaseController } from '../../../core/BaseController'
import { useController } from '../../../core/pages/NavigatorView'
import type { ProductListArguments } from '../shared/arguments'
import { GoodsSearch } from './GoodsSearch'
import { SearchableGoods } from './SearchableGoods'

class ProductListController extends BaseController<ProductListArguments> {
  readonly search = new GoodsSearch(this, '/appapi/mallGoods/queryGoods', { idCategoryId: this.args.id })
  readonly title = this.args.name
}

/** The goods of one category. */
export function ProductListPage() {
  const { title, search } = useController(ProductListController)
  return <SearchableGoods title={title} search={search} />
}

import { BaseController } from '../../../core/BaseController'
import { useController } from '../../../core/pages/NavigatorView'
import { GoodsSearch } from './GoodsSearch'
import { SearchableGoods } from './SearchableGoods'

class SearchController extends BaseController {
  readonly search = new GoodsSearch(this, '/appapi/mallGoods/search')
}

/** All goods of the shop. */
export const SearchPage = () => <SearchableGoods title="发现" search={useController(SearchController).search} />

import { BaseController } from '../../../core/BaseController'
import { useController } from '../../../core/pages/NavigatorView'
import { FoundGoods } from './FoundGoods'
import { GoodsSearch } from './GoodsSearch'

class SearchController extends BaseController {
  readonly search = new GoodsSearch(this, '/appapi/mallGoods/search')
}

/** All goods of the shop. */
export const SearchPage = () => <FoundGoods title="发现" search={useController(SearchController).search} />

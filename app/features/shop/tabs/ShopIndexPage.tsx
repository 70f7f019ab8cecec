import { observer } from 'mobx-react-lite'
import DiscoverIcon from '~icons/ph/compass'
import DiscoverChosenIcon from '~icons/ph/compass-fill'
import CartIcon from '~icons/ph/shopping-cart'
import CartChosenIcon from '~icons/ph/shopping-cart-fill'
import CategoriesIcon from '~icons/ph/squares-four'
import CategoriesChosenIcon from '~icons/ph/squares-four-fill'
import ShopIcon from '~icons/ph/storefront'
import ShopChosenIcon from '~icons/ph/storefront-fill'
import MemberIcon from '~icons/ph/user'
import MemberChosenIcon from '~icons/ph/user-fill'
import { useController } from '../../../core/pages/NavigatorView'
import { BottomTabs } from '../../../ui/tabs/BottomTabs'
import { CartPage } from '../cart/CartPage'
import { SearchPage } from '../goods/SearchPage'
import { ClassifyIndex } from '../home/ClassifyIndex'
import { HomePage } from '../home/HomePage'
import { MemberPage } from '../member/MemberPage'
import { ShopIndexController } from './ShopIndexController'

/** In the order of `shopTabs`. */
const tabs = [
  { label: '小铺', Icon: ShopIcon, SelectedIcon: ShopChosenIcon, Page: HomePage },
  { label: '分类', Icon: CategoriesIcon, SelectedIcon: CategoriesChosenIcon, Page: ClassifyIndex },
  { label: '发现', Icon: DiscoverIcon, SelectedIcon: DiscoverChosenIcon, Page: SearchPage },
  { label: '购物车', Icon: CartIcon, SelectedIcon: CartChosenIcon, Page: CartPage },
  { label: '我的', Icon: MemberIcon, SelectedIcon: MemberChosenIcon, Page: MemberPage },
]

/** The shop, with its own tabs. */
export const ShopIndexPage = observer(function ShopIndexPage() {
  const { tab, select } = useController(ShopIndexController)
  return <BottomTabs tabs={tabs} index={tab} onChange={select} />
})

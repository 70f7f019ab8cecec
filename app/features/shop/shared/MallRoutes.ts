import { navigator, type PageName, pushNamed } from '../../../core/pages/navigator'
import { ShopTabIndex } from './shopEvents'

const shopRoute = '/shopIndex'
export const shopTabs = { home: 0, categories: 1, discover: 2, cart: 3, member: 4 }

/** Navigation between the shop's pages. */
export const MallRoutes = {
  /** Opens a page, and resolves to its result. */
  pushTo: <T>(name: PageName, args?: unknown) => pushNamed<T>(name, { args }),

  /** Closes all pages but the first one and the shop, and shows this tab of the shop. */
  restart(tab: number) {
    const shopPage = navigator.routes.findLast(({ name }) => name === shopRoute)
    for (const route of navigator.routes.slice(1).reverse()) if (route !== shopPage) navigator.close(route)
    if (shopPage) ShopTabIndex.fire(tab)
    else void pushNamed(shopRoute, { args: { tab } })
  },
}

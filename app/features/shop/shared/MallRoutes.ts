import { navigator, type PageName, pushNamed } from '../../../core/pages/navigator'
import { ShopTabIndex } from './shopEvents'

const shell = '/shopIndex'
export const shopTabs = { home: 0, categories: 1, discover: 2, cart: 3, member: 4 }

/** The way through the shop's pages, which lie on the app's own stack. */
export const MallRoutes = {
  /** Opens a page, and gives what it was closed with. */
  pushTo: <T>(name: PageName, args?: unknown) => pushNamed<T>(name, { args }),

  /** Leaves nothing open but the shop, at this tab. */
  restart(tab: number) {
    const open = navigator.routes.findLast(({ name }) => name === shell)
    for (const route of navigator.routes.slice(1).reverse()) if (route !== open) navigator.close(route)
    if (open) ShopTabIndex.fire(tab)
    else void pushNamed(shell, { args: { tab } })
  },
}

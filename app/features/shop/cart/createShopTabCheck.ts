import { createTopRouteCheck } from '../../../core/pages/navigator'
import { ShopTabShown } from '../shared/shopEvents'

let shownTab: number | undefined
ShopTabShown.on((tab) => {
  shownTab = tab
})

/** Returns a function that checks whether the user is still on the same page and tab of the shop. */
export function createShopTabCheck(): () => boolean {
  const isOnTop = createTopRouteCheck()
  const tab = shownTab
  return () => isOnTop() && shownTab === tab
}

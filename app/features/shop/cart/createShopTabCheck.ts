import { createTopRouteCheck } from '../../../core/pages/navigator'
import { ShopTabShown } from '../shared/shopEvents'

let shownTab: number | undefined
ShopTabShown.on((tab) => {
  shownTab = tab
})

/** Like `createTopRouteCheck`, but the returned function also checks that the shop still shows the same tab. */
export function createShopTabCheck(): () => boolean {
  const isSamePage = createTopRouteCheck()
  const tab = shownTab
  return () => isSamePage() && shownTab === tab
}

import { watchPlace } from '../../../core/pages/navigator'
import { ShopTabShown } from '../shared/shopEvents'

let shownTab: number | undefined
ShopTabShown.on((tab) => {
  shownTab = tab
})

/** As `watchPlace`, where another tab of the shop is another place too. */
export function watchShopPlace(): () => boolean {
  const isSamePage = watchPlace()
  const tab = shownTab
  return () => isSamePage() && shownTab === tab
}

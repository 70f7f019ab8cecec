import { watchPlace } from '../../../core/pages/navigator'
import { ShopTabShown } from '../shared/shopEvents'

let shownTab: number | undefined
ShopTabShown.on((tab) => {
  shownTab = tab
})

/** Like `watchPlace`, but the returned function also checks that the shop still shows the same tab. */
export function watchShopPlace(): () => boolean {
  const isSamePage = watchPlace()
  const tab = shownTab
  return () => isSamePage() && shownTab === tab
}

import { AppEvent } from '../../../core/events'

/** Tells the shop to show a tab, by its number in `shopTabs`. */
export const ShopTabIndex = new AppEvent<number>()
/** A tab of the shop has become visible. */
export const ShopTabShown = new AppEvent<number>()
/** `refresh`: the cart has changed on the back end. */
export const RefreshCart = new AppEvent<'refresh'>()

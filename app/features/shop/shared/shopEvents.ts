import { AppEvent } from '../../../core/events'

/** Tells the shop to show a tab, by its number in `shopTabs`. */
export const ShopTabIndex = new AppEvent<number>()
/** The shop has switched to a tab. Does not fire for the tab with which the shop opens. */
export const ShopTabShown = new AppEvent<number>()
/** `refresh`: the cart, or the price or stock of goods, may have changed on the back end. */
export const RefreshCart = new AppEvent<'refresh'>()

import { AppEvent } from '../../../core/events'

/** The shop shows this tab, by its place in `shopTabs`. */
export const ShopTabIndex = new AppEvent<number>()
/** This tab of the shop has come to be seen. */
export const ShopTabShown = new AppEvent<number>()
/** `refresh`: the cart is no longer what it was on the back end. */
export const RefreshCart = new AppEvent<'refresh'>()

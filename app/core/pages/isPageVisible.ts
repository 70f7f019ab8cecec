import { observable } from 'mobx'
import { app } from '../../platform/app'
import { shownScreens } from '../../platform/screens/closeScreens'
import { navigator, type Route } from './navigator'

export const isAppInForeground = observable.box(!document.hidden)
app.onLifecycle((state) => isAppInForeground.set(state === 'resumed'))

/** Whether a page is visible and nothing covers it: no other page, dialog, picture or document. */
export const isPageVisible = (page: Route) => isAppInForeground.get() && navigator.routes.at(-1) === page && shownScreens.size === 0

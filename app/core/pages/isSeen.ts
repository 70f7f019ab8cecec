import { observable } from 'mobx'
import { app } from '../../platform/app'
import { openScreens } from '../../platform/screens/closeScreens'
import { navigator, type Route } from './navigator'

/** No other app lies over this one. */
export const isInFront = observable.box(!document.hidden)
app.onLifecycle((state) => isInFront.set(state === 'resumed'))

/** Whether the user looks at a page, with nothing over it: no other page, dialog, picture or document. */
export const isSeen = (page: Route) => isInFront.get() && navigator.routes.at(-1) === page && openScreens.size === 0

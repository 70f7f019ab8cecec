import { observable } from 'mobx'
import { app } from '../../platform/app'
import { openScreens } from '../../platform/screens/closeScreens'
import { navigator, type Route } from './navigator'

const isAwake = observable.box(!document.hidden)
app.onLifecycle((state) => isAwake.set(state === 'resumed'))

/** Whether the app is in front. */
export const isInFront = () => isAwake.get()

/** Whether the user looks at a page. A picture covers it as another page does, and so does a document. */
export const isSeen = (page: Route) => isInFront() && navigator.routes.at(-1) === page && openScreens.size === 0

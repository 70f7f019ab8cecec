import { Signal } from '../signal'

export const screensClosing = new Signal()

/** Leaves none of the phone's own screens open over the app. */
export const closeScreens = () => screensClosing.fire()

import { observable } from 'mobx'

/** False while the first page is being drawn. Requests and secondary content wait until it is true, so that the page appears sooner. */
export const isFirstPageDrawn = observable.box(true)

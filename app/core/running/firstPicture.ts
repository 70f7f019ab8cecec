import { observable } from 'mobx'

/** The first page stands on the screen. What it can do without until then waits for that, and so lets it stand there sooner. */
export const isFirstPictureThere = observable.box(true)

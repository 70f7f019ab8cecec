import { observable } from 'mobx'

/** The phone's own screens that lie over the app, each by what closes it. */
export const openScreens = observable.set<() => void>([], { deep: false })

/** Leaves none of the phone's own screens open over the app. */
export const closeScreens = () => {
  for (const close of [...openScreens]) close()
}

import { observable } from 'mobx'

/** The open screens and sheets above the app, each as the function that closes it. */
export const shownScreens = observable.set<() => void>([], { deep: false })

export const closeScreens = () => {
  for (const close of [...shownScreens]) close()
}

import { observable } from 'mobx'

/** Says no more than that something is under way. */
const usualText = '请求中'

/** The loading indicator shows while anything that asked for it is still going on. */
class Loading {
  /** What each of them says. */
  @observable accessor texts: string[] = []
  /** How much of what is sent has gone out, as long as there is more to come. */
  @observable accessor percent: number | null = null

  /** Where grey rows stand until something has come, and on which route. */
  readonly greyRows = observable.map<Element, unknown>([], { deep: false })

  /** Grey rows in sight say the same as the usual text. Those of a page that has just been covered are not inert yet. */
  isSaidByRowsOn(topRoute: unknown) {
    const isInSight = ([rows, route]: [Element, unknown]) => route === topRoute && !rows.closest('[inert]')
    return this.texts.at(-1) === usualText && [...this.greyRows].some(isInSight)
  }

  get count() {
    return this.texts.length
  }

  followUpload = (sent: number, total: number) => {
    this.percent = sent < total ? Math.trunc((sent / total) * 100) : null
  }

  async during<T>(work: Promise<T>, text = usualText): Promise<T> {
    this.texts.push(text)
    try {
      return await work
    } finally {
      this.texts.splice(this.texts.indexOf(text), 1)
      if (this.count === 0) this.percent = null
    }
  }
}
export const loading = new Loading()

import { observable } from 'mobx'

const defaultText = '请求中'

/** The loading indicator is visible while work passed to `during` is pending, unless placeholder rows already show that. */
class Loading {
  /** The text of each pending operation. The last one is shown. */
  @observable accessor texts: string[] = []
  /** Progress of an upload, or null if there is none. */
  @observable accessor percent: number | null = null

  /** The grey placeholder rows on the screen, each with its route. */
  readonly placeholders = observable.map<Element, unknown>([], { deep: false })

  /**
   * Whether visible placeholder rows make the default text unnecessary. Checks the route too, because the rows of a page that was
   * just covered are not inert yet.
   */
  isReplacedByPlaceholders(topRoute: unknown) {
    const isInSight = ([placeholder, route]: [Element, unknown]) => route === topRoute && !placeholder.closest('[inert]')
    return this.texts.at(-1) === defaultText && [...this.placeholders].some(isInSight)
  }

  get count() {
    return this.texts.length
  }

  followUpload = (sent: number, total: number) => {
    this.percent = sent < total ? Math.trunc((sent / total) * 100) : null
  }

  async during<T>(work: Promise<T>, text = defaultText): Promise<T> {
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

import { observable } from 'mobx'

/** The loading indicator shows while anything that asked for it is still going on. */
class Loading {
  /** What each of them says. */
  @observable accessor texts: string[] = []

  get count() {
    return this.texts.length
  }

  async during<T>(work: Promise<T>, text = '请求中'): Promise<T> {
    this.texts.push(text)
    try {
      return await work
    } finally {
      this.texts.splice(this.texts.indexOf(text), 1)
    }
  }
}
export const loading = new Loading()

import { observable } from 'mobx'
import { debounce } from '../../../core/helpers/debounce'
import { app } from '../../../platform/app'
import { store } from '../../../platform/store'

const key = 'chat_kit_keyboardHeight'
const settleMs = 1000
/** A keyboard that has not come by then stays away. */
const patienceMs = 800

const pageHeight = () => document.documentElement.clientHeight

/** The keyboard on the screen, which takes its room from the page. */
class Keyboard {
  @observable accessor isUp = false
  /** It is on its way, and will be as high as the last time. */
  @observable accessor isComing = false
  /** How high the page is without it. */
  @observable accessor fullHeight = pageHeight()
  private patience: ReturnType<typeof setTimeout> | undefined
  /** Some phones have keys of their own. */
  private isUsed = true

  constructor() {
    const remember = debounce((height: number) => void store.set(key, height), settleMs)
    app.onKeyboard(({ visible, height }) => {
      clearTimeout(this.patience)
      this.isUp = visible
      this.isComing = false
      this.fullHeight = pageHeight() + (visible ? height : 0)
      if (!visible) return
      this.isUsed = true
      remember(height)
    })
  }

  get height() {
    return Number(store.get(key) ?? 0)
  }

  /** Makes room for it before it is there. */
  expect = (isComing: boolean) => {
    clearTimeout(this.patience)
    this.isComing = isComing && !this.isUp && this.isUsed
    if (!this.isComing) return
    this.patience = setTimeout(() => {
      this.isComing = this.isUsed = false
    }, patienceMs)
  }
}
export const keyboard = new Keyboard()

import { observable } from 'mobx'
import { debounce } from '../../../core/helpers/debounce'
import { app } from '../../../platform/app'
import { store } from '../../../platform/store'

const storageKey = 'chat_kit_keyboardHeight'
const storeDelayMs = 1000
/** How long to wait for the keyboard. If it has not appeared by then, the phone shows none. */
const maxWaitMs = 800

const pageHeight = () => document.documentElement.clientHeight

/** The on-screen keyboard, which shrinks the page. */
class Keyboard {
  @observable accessor isOpen = false
  /** True while the keyboard is about to appear. `height` is then the height that the keyboard had last time. */
  @observable accessor isOpening = false
  /** Height of the page without the keyboard. */
  @observable accessor fullHeight = pageHeight()
  private waitTimer: ReturnType<typeof setTimeout> | undefined
  /** False if the keyboard did not appear the last time, for example because the phone has a hardware keyboard. */
  private hasAppearedLastTime = true

  constructor() {
    const storeHeight = debounce((height: number) => void store.set(storageKey, height), storeDelayMs)
    app.onKeyboard(({ visible, height }) => {
      clearTimeout(this.waitTimer)
      this.isOpen = visible
      this.isOpening = false
      this.fullHeight = pageHeight() + (visible ? height : 0)
      if (!visible) return
      this.hasAppearedLastTime = true
      storeHeight(height)
    })
  }

  get height() {
    return Number(store.get(storageKey) ?? 0)
  }

  /** Reserves space for the keyboard before it appears. */
  expect = (isExpected: boolean) => {
    clearTimeout(this.waitTimer)
    this.isOpening = isExpected && !this.isOpen && this.hasAppearedLastTime
    if (!this.isOpening) return
    this.waitTimer = setTimeout(() => {
      this.isOpening = this.hasAppearedLastTime = false
    }, maxWaitMs)
  }
}
export const keyboard = new Keyboard()

import { observable } from 'mobx'
import { holdOnSide, holdUpright } from '../../../../ui/holdPhone'

/** How a report is displayed: in portrait or landscape, with or without the controls, and at which zoom. */
export class ReportScreen {
  /** Hides the controls, and in landscape also the title bar. */
  @observable accessor isFull = false
  @observable accessor isLying = false
  @observable private accessor tenths = 10

  get scale() {
    return this.tenths / 10
  }

  zoomIn = () => {
    this.tenths++
  }

  zoomOut = () => {
    if (this.tenths > 10) this.tenths--
  }

  toggle = () => {
    this.isFull = !this.isFull
  }

  turn = async () => {
    if (this.isLying) return this.leave()
    if (await holdOnSide()) this.isFull = true
  }

  leave = holdUpright
}

import { observable } from 'mobx'
import { holdOnSide, holdUpright } from '../../../../ui/holdPhone'

/** How a report lies on the phone: upright or on its side, with or without what is around it, and how large. */
export class ReportScreen {
  /** Without the controls; on its side, without the title bar too. */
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

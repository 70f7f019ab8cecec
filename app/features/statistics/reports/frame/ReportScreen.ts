import { observable } from 'mobx'
import { lockLandscape, lockPortrait } from '../../../../ui/screenOrientation'

/** How a report is displayed: in portrait or landscape, with or without the controls, and at which zoom. */
export class ReportScreen {
  /** Hides the controls, and in landscape also the title bar. */
  @observable accessor isFullScreen = false
  @observable accessor isLandscape = false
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

  toggleFullScreen = () => {
    this.isFullScreen = !this.isFullScreen
  }

  toggleOrientation = async () => {
    if (this.isLandscape) return this.restorePortrait()
    if (await lockLandscape()) this.isFullScreen = true
  }

  restorePortrait = lockPortrait
}

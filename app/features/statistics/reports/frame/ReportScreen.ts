import { observable } from 'mobx'
import { lockLandscape, lockPortrait } from '../../../../ui/screenOrientation'

/** How a report is displayed: in portrait or landscape, with or without the controls, and at which zoom. */
export class ReportScreen {
  /** Hides the controls, and in landscape also the title bar. */
  @observable accessor isFullScreen = false
  @observable accessor isLandscape = false
  @observable private accessor scaleInTenths = 10

  get scale() {
    return this.scaleInTenths / 10
  }

  zoomIn = () => {
    this.scaleInTenths++
  }

  zoomOut = () => {
    if (this.scaleInTenths > 10) this.scaleInTenths--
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

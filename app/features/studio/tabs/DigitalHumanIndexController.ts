import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { type WorkKind, WorkSent } from '../shared/studioEvents'

export class DigitalHumanIndexController extends BaseController {
  /** 0 the home, 1 the personal centre. */
  @observable accessor selectedTab = 0
  /** What the personal centre begins with, when it is first opened. */
  firstWorks: WorkKind = 'video'

  override onInit() {
    this.untilClosed(WorkSent.on(({ kind, isShown }) => isShown && this.showWorks(kind)))
  }

  private showWorks(kind: WorkKind) {
    this.firstWorks = kind
    this.selectedTab = 1
  }
}

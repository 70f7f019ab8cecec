import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { type WorkKind, WorkSubmitted } from '../shared/studioEvents'

export class DigitalHumanIndexController extends BaseController {
  /** 0 for the home tab, 1 for the personal centre. */
  @observable accessor selectedTab = 0
  /** The kind of works that the personal centre shows first. */
  initialWorkKind: WorkKind = 'video'

  override onInit() {
    this.addCleanup(WorkSubmitted.on(({ kind, isShown }) => isShown && this.showWorks(kind)))
  }

  private showWorks(kind: WorkKind) {
    this.initialWorkKind = kind
    this.selectedTab = 1
  }
}

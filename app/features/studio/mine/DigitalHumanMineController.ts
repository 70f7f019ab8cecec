import { observable, reaction } from 'mobx'
import { BaseController, withoutIndicator } from '../../../core/BaseController'
import { PaySuccess } from '../../../core/events'
import { pushNamed } from '../../../core/pages/navigator'
import { showErrorToast } from '../../../core/pages/toast'
import { type AiServiceEntity, DigitalHumanListEntity, FigureListEntity, VoiceListEntity } from '../../../records/digitalHuman'
import { HumanUserInfoEntity, UserVipEquityEntity } from '../../../records/digitalHumanAccount'
import { servicesOf } from '../shared/servicesOf'
import { StudioAccountChanged, type WorkKind, WorkSubmitted } from '../shared/studioEvents'
import { Playback } from '../sound/Playback'
import { DigitalHumanIndexController } from '../tabs/DigitalHumanIndexController'
import { WorkList } from './works/WorkList'

const videoRefreshMs = 10_000

export class DigitalHumanMineController extends BaseController {
  @observable accessor selectedKind: WorkKind = 'video'
  readonly account = this.remoteValue(HumanUserInfoEntity, '/appapi/humanUser/getInfo', withoutIndicator)
  readonly equity = this.remoteValue(UserVipEquityEntity, '/appapi/humanUser/getVipEquity', withoutIndicator)
  /** The services to filter works by. Type 1 clones looks, type 3 clones voices. */
  readonly services = { 1: servicesOf(this, '1'), 3: servicesOf(this, '3') }
  @observable accessor cardCode = ''
  readonly playback = new Playback(this, this.route)
  readonly workLists = {
    video: new WorkList(this, DigitalHumanListEntity, '/appapi/video/list'),
    figure: new WorkList(this, FigureListEntity, '/appapi/figure/list', { isPublicModel: 0 }),
    voice: new WorkList(this, VoiceListEntity, '/appapi/voice/list', { isPublicModel: 0 }),
  }

  get currentList(): WorkList {
    return this.workLists[this.selectedKind]
  }

  override onInit() {
    const tabs = this.route.controllers.get(DigitalHumanIndexController) as DigitalHumanIndexController | undefined
    this.selectedKind = tabs?.initialWorkKind ?? 'video'
    this.addCleanup(reaction(() => tabs?.selectedTab, this.playback.stop))
    this.addCleanup(PaySuccess.on(() => void this.loadAccount()))
    this.addCleanup(StudioAccountChanged.on(() => void this.loadAccount()))
    this.addCleanup(WorkSubmitted.on(this.showNewWork))
    void this.currentList.list.reload()
    this.pollWhileVisible(videoRefreshMs, async () => {
      await this.refreshVideoStates()
      return false
    })
  }

  /** Updates the states of videos that are being made, without moving the list. */
  private async refreshVideoStates() {
    const { list } = this.workLists.video
    if (this.selectedKind !== 'video' || list.status === 'reloading') return
    await (list.isLoaded ? list.refreshTop() : list.reload())
  }

  private loadAccount = () => Promise.all([this.account.load(), this.equity.load()])

  private showNewWork = ({ kind, isShown }: { kind: WorkKind; isShown: boolean }) => {
    if (isShown) this.selectedKind = kind
    const workList = this.workLists[kind]
    workList.service = null // otherwise the filter could hide the new work
    void workList.list.reload()
    void this.loadAccount()
  }

  refresh = async () => {
    void this.loadAccount()
    for (const services of Object.values(this.services)) void services.get()
    return this.currentList.list.reload()
  }

  select = (kind: WorkKind) => {
    if (kind === this.selectedKind) return
    this.selectedKind = kind
    this.playback.stop()
    void this.currentList.show()
  }

  filter = (service: AiServiceEntity) => this.showLoadingDuring(this.currentList.choose(service))

  /** Begins a new work of the shown kind. For a clone, the user first chooses a service. */
  add = () => {
    if (this.selectedKind === 'video') void pushNamed('/createDigitalHuman')
    else void pushNamed('/selectService', { args: this.selectedKind === 'figure' ? '1' : '3' })
  }

  /** Resolves to whether the code was redeemed. */
  useCardRecord = async (): Promise<boolean> => {
    const redeemCode = this.cardCode
    if (!redeemCode) return showErrorToast('请输入卡密')
    if (!(await this.submit('/appapi/humanCardRecord/useCardRecord', { params: { redeemCode } }))) return false
    this.cardCode = ''
    void this.loadAccount()
    return true
  }
}

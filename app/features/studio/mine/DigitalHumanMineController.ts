import { observable, reaction } from 'mobx'
import { BaseController, inBackground } from '../../../core/BaseController'
import { PaySuccess } from '../../../core/events'
import { pushNamed } from '../../../core/pages/navigator'
import { refuse } from '../../../core/pages/toast'
import { type AiServiceEntity, DigitalHumanListEntity, FigureListEntity, VoiceListEntity } from '../../../records/digitalHuman'
import { HumanUserInfoEntity, UserVipEquityEntity } from '../../../records/digitalHumanAccount'
import { servicesOf } from '../shared/servicesOf'
import { StudioAccountChanged, type WorkKind, WorkSent } from '../shared/studioEvents'
import { Playback } from '../sound/Playback'
import { DigitalHumanIndexController } from '../tabs/DigitalHumanIndexController'
import { Shelf } from './works/Shelf'

const videoRefreshMs = 10_000

export class DigitalHumanMineController extends BaseController {
  @observable accessor shown: WorkKind = 'video'
  readonly account = this.answerOf(HumanUserInfoEntity, '/appapi/humanUser/getInfo', inBackground)
  readonly equity = this.answerOf(UserVipEquityEntity, '/appapi/humanUser/getVipEquity', inBackground)
  /** The services to filter works by, for each type of service. */
  readonly services = { 1: servicesOf(this, '1'), 3: servicesOf(this, '3') }
  @observable accessor cardCode = ''
  readonly playback = new Playback(this, this.route)
  readonly shelves = {
    video: new Shelf(this, DigitalHumanListEntity, '/appapi/video/list'),
    figure: new Shelf(this, FigureListEntity, '/appapi/figure/list', { isPublicModel: 0 }),
    voice: new Shelf(this, VoiceListEntity, '/appapi/voice/list', { isPublicModel: 0 }),
  }

  get shelf(): Shelf {
    return this.shelves[this.shown]
  }

  override onInit() {
    const tabs = this.route.controllers.get(DigitalHumanIndexController) as DigitalHumanIndexController | undefined
    this.shown = tabs?.firstWorks ?? 'video'
    this.untilClosed(reaction(() => tabs?.selectedTab, this.playback.stop))
    this.untilClosed(PaySuccess.on(() => void this.readAccount()))
    this.untilClosed(StudioAccountChanged.on(() => void this.readAccount()))
    this.untilClosed(WorkSent.on(this.showSent))
    void this.shelf.list.reload()
    this.whileSeen(videoRefreshMs, async () => {
      await this.followVideos()
      return false
    })
  }

  /** Updates the states of videos that are being made, without moving the list. */
  private async followVideos() {
    const { list } = this.shelves.video
    if (this.shown !== 'video' || list.status === 'reloading') return
    await (list.isLoaded ? list.refreshTop() : list.reload())
  }

  private readAccount = () => Promise.all([this.account.read(), this.equity.read()])

  private showSent = ({ kind, isShown }: { kind: WorkKind; isShown: boolean }) => {
    if (isShown) this.shown = kind
    const shelf = this.shelves[kind]
    shelf.service = null // the new work may belong to another service
    void shelf.list.reload()
    void this.readAccount()
  }

  refresh = async () => {
    void this.readAccount()
    for (const services of Object.values(this.services)) void services.get()
    return this.shelf.list.reload()
  }

  select = (kind: WorkKind) => {
    if (kind === this.shown) return
    this.shown = kind
    this.playback.stop()
    void this.shelf.show()
  }

  filter = (service: AiServiceEntity) => this.waitFor(this.shelf.choose(service))

  /** Opens the form for a new work of the shown kind. */
  add = () => {
    if (this.shown === 'video') void pushNamed('/createDigitalHuman')
    else void pushNamed('/selectService', { args: this.shown === 'figure' ? '1' : '3' })
  }

  /** Resolves to whether the code was redeemed. */
  useCardRecord = async (): Promise<boolean> => {
    const redeemCode = this.cardCode
    if (!redeemCode) return refuse('请输入卡密')
    if (!(await this.submit('/appapi/humanCardRecord/useCardRecord', { params: { redeemCode } }))) return false
    this.cardCode = ''
    void this.readAccount()
    return true
  }
}

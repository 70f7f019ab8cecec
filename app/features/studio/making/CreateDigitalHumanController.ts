import { observable, reaction } from 'mobx'
import { BaseController, inBackground } from '../../../core/BaseController'
import { refuse, showTextToast } from '../../../core/pages/toast'
import { type FigureListRecords, HumanVideoInfoEntity } from '../../../records/digitalHuman'
import { Form } from '../../../ui/forms/Form'
import { showInStudio } from '../shared/finish'
import { Playback } from '../sound/Playback'
import { SoundInput } from '../sound/SoundInput'
import { FigureOffer } from './FigureOffer'
import { modes } from './modes'
import { VoiceOffer } from './VoiceOffer'
import { videoFields } from './videoFields'

interface Args {
  figure?: FigureListRecords | null
  /** A script that was written elsewhere. */
  desc?: string | null
}

export class CreateDigitalHumanController extends BaseController<Args | undefined> {
  readonly playback = new Playback(this, this.route)
  readonly sound = new SoundInput(this, this.route)
  private readonly figures = new FigureOffer(this)
  private readonly voices = new VoiceOffer(this, this.playback)
  /** A script from elsewhere leaves alone what the user has begun here. */
  readonly form = new Form(
    this,
    this.args?.desc == null ? 'studio video' : 'studio video of a text',
    videoFields(this.figures, this.voices),
  )
  /** Of the chosen figure; null until it is known. */
  @observable accessor priceInfo: HumanVideoInfoEntity | null = null

  override onInit() {
    const { figure, desc } = this.args ?? {}
    this.form.set('voiceType', modes.text) // a sound is not kept with a form that was left
    if (desc != null) this.form.set('text', desc)
    if (figure?.videoSourceUrl) this.form.set('figure', figure)
    const priceOf = reaction(() => this.form.values.figure?.platformServiceId, this.getPriceInfo, { fireImmediately: true })
    this.untilClosed(priceOf)
    void this.voices.list.reload()
    void this.figures.list.reload()
  }

  private getPriceInfo = async () => {
    const { figure } = this.form.values
    this.priceInfo = null
    if (!figure) return
    const path = `/appapi/video/getPriceInfo/${encodeURIComponent(String(figure.platformServiceId))}`
    const { result } = await this.postRequest(HumanVideoInfoEntity, path, inBackground)
    if (figure.platformServiceId === this.form.values.figure?.platformServiceId) this.priceInfo = result
  }

  get label(): string {
    const { platformServiceUsableCount: left, unitName, unitPrice } = this.priceInfo ?? {}
    if (left && left > 0) return `剩余${left}${unitName ?? ''}生成视频`
    return unitPrice ? `每${unitName ?? ''}${unitPrice}点生成视频` : '生成视频'
  }

  addDigitalHumanVideo = () => this.hold(this.send())

  /** Each way of speaking takes its own input, and nothing of the other one. */
  private async send() {
    if (!this.form.check()) return false
    const isSound = this.form.values.voiceType === modes.sound
    const audioUrl = isSound ? await this.waitFor(this.sound.address(), '上传中') : null
    if (isSound && !audioUrl) return refuse('请先录音或选择音频')
    if (!this.priceInfo) return this.askAgain()
    const notSent = isSound ? { voiceModelId: null, text: null } : {}
    if (!(await this.form.send('/appapi/video/add', { audioUrl, ...notSent }))) return false
    showInStudio(this, 'video')
    return true
  }

  /** Nobody orders without having seen the price. */
  private async askAgain() {
    await this.waitFor(this.getPriceInfo())
    if (this.priceInfo) showTextToast('价格已更新，请确认后提交')
    return false
  }
}

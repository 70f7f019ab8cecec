import { observable, reaction } from 'mobx'
import { BaseController, withoutIndicator } from '../../../core/BaseController'
import { showErrorToast } from '../../../core/pages/toast'
import { util } from '../../../platform/util'
import { DigitalHumanListEntity, type FigureListRecords, HumanVideoInfoEntity } from '../../../records/digitalHuman'
import { Form } from '../../../ui/forms/Form'
import { showInStudio } from '../shared/finish'
import { Playback } from '../sound/Playback'
import { SoundInput } from '../sound/SoundInput'
import { AvailableDigitalHumans } from './AvailableDigitalHumans'
import { AvailableVoices } from './AvailableVoices'
import { speechModes } from './speechModes'
import { videoFields } from './videoFields'

interface Args {
  figure?: FigureListRecords | null
  /** Whether `figure` is only a default. Then a digital human that the user has chosen before is kept. */
  isSuggestion?: boolean
  /** A text that was written by an assistant. */
  desc?: string | null
}

export class CreateDigitalHumanController extends BaseController<Args | undefined> {
  readonly playback = new Playback(this, this.route)
  private readonly figures = new AvailableDigitalHumans(this)
  private readonly voices = new AvailableVoices(this, this.playback)
  /** The existing videos. If the response to an order is lost, the app checks whether the new video is among them. */
  private readonly videos = this.pagesOf(DigitalHumanListEntity, '/appapi/video/list')
  readonly form = this.createForm()
  readonly sound = new SoundInput(this, this.route, () => this.form.values.sound)
  /** The price with the selected digital human, or null until it has loaded. */
  @observable accessor priceInfo: HumanVideoInfoEntity | null = null

  override onInit() {
    const { figure, isSuggestion } = this.args ?? {}
    const { form } = this
    if (!this.sound.upload.file) form.set('voiceType', speechModes.text)
    if (form.values.isSuggested) form.set('figure', null)
    if (figure?.videoSourceUrl && !(isSuggestion && form.values.figure)) {
      form.set('figure', figure)
      form.set('isSuggested', Boolean(isSuggestion))
    }
    this.addCleanup(reaction(() => form.values.figure?.platformServiceId, this.getPriceInfo, { fireImmediately: true }))
    this.addCleanup(reaction(() => form.values.voiceType, this.stopSounds))
    void this.voices.list.reload()
    void this.deselectDeletedFigure()
    void this.videos.reload()
  }

  /** Each text from an assistant gets a draft of its own, so that it does not replace a video that the user has begun in the form. */
  private createForm() {
    const { desc } = this.args ?? {}
    const name = desc ? `studio video ${util.sha1Hex(desc)}` : 'studio video'
    return new Form(this, name, videoFields(this.figures, this.voices), {
      start: { text: desc ?? '' },
      hasHappened: async (sentVideo) => (await this.videos.refreshTop()).some((video) => video.name === sentVideo.name),
    })
  }

  /** Deselects the digital human if it has been deleted since the form was last open. */
  private async deselectDeletedFigure() {
    const { list } = this.figures
    const { figure } = this.form.values
    const isListComplete = (await list.reload()) && !list.hasMore
    const isDeleted = isListComplete && figure !== null && !list.rows.some(({ id }) => id === figure.id)
    if (isDeleted && figure === this.form.values.figure) this.form.set('figure', null)
  }

  /** Stops playback and recording when the user switches between text and sound. */
  private stopSounds = () => {
    this.playback.stop()
    void this.sound.completeRecord()
  }

  private getPriceInfo = async () => {
    const { figure } = this.form.values
    this.priceInfo = null
    if (!figure) return
    const path = `/appapi/video/getPriceInfo/${encodeURIComponent(String(figure.platformServiceId))}`
    const { result } = await this.readByPost(HumanVideoInfoEntity, path, withoutIndicator)
    if (figure.platformServiceId === this.form.values.figure?.platformServiceId) this.priceInfo = result
  }

  get label(): string {
    const { platformServiceUsableCount: remainingUses, unitName, unitPrice } = this.priceInfo ?? {}
    if (remainingUses && remainingUses > 0) return `剩余${remainingUses}${unitName ?? ''}生成视频`
    return unitPrice ? `每${unitName ?? ''}${unitPrice}点生成视频` : '生成视频'
  }

  addDigitalHumanVideo = () => this.lockFields(this.send())

  /** Sends either the text and its voice, or the sound, depending on the mode. */
  private async send() {
    if (!this.form.check()) return false
    const usesSound = this.form.values.voiceType === speechModes.sound
    const audioUrl = usesSound ? await this.sound.addressToSend('请先录音或选择音频') : null
    if (usesSound && !audioUrl) return false
    if (!this.priceInfo) return this.reloadPrice()
    const clearedParams = usesSound ? { voiceModelId: null, text: null } : {}
    if (!(await this.form.send('/appapi/video/add', { audioUrl, ...clearedParams }))) return false
    showInStudio(this, 'video')
    return true
  }

  /** Loads the missing price, because the user has to see it before ordering. */
  private async reloadPrice() {
    await this.showLoadingDuring(this.getPriceInfo())
    return showErrorToast(this.priceInfo ? '价格已更新，请确认后提交' : '暂时无法获取价格，请稍后重试')
  }
}

import { BaseController } from '../../../../core/BaseController'
import { navigator } from '../../../../core/pages/navigator'
import type { AiServiceEntity } from '../../../../records/digitalHuman'
import { text as textSchema } from '../../../../records/mapping'
import type { Attachment } from '../../../../services/uploads/Attachment'
import { Form } from '../../../../ui/forms/Form'
import { hiddenField, longText, text } from '../../../../ui/forms/fields'
import { returnWithClone, showInStudio } from '../../shared/finish'
import { Playback } from '../../sound/Playback'
import { SoundInput } from '../../sound/SoundInput'
import { hasCloneOf } from '../hasCloneOf'
import { maxCloneMegabytes } from '../maxCloneMegabytes'
import { sexField } from '../sexField'

/** The page is opened with the service that is to clone the voice. */
export class VoiceCloneController extends BaseController<AiServiceEntity | undefined> {
  readonly form = new Form(
    this,
    'studio voice',
    {
      voiceName: text('音色名称', { hint: '请输入音色名称...', missing: '请输入音色名称', maxLength: 500, clears: true }),
      description: longText('声音描述', { hint: '请输入声音描述', must: false, maxLength: 500 }),
      sex: sexField(),
      sound: hiddenField<Attachment[]>([]),
    },
    { hasHappened: ({ voiceSourceUrl }) => hasCloneOf(this, 'voice', voiceSourceUrl) },
  )
  readonly sound = new SoundInput(this, this.route, () => this.form.values.sound, maxCloneMegabytes)
  readonly playback = new Playback(this, this.route)
  /** The text to read aloud. */
  readonly voiceText = this.remoteValue(textSchema, '/appapi/voice/getVoiceText')
  /** Whether the user has come from the form for a new video. Only the page to choose a service is in between. */
  private readonly isForVideo = navigator.openRouteNames.at(-3) === '/createDigitalHuman'

  get label(): string {
    const { platformServiceUsableCount: remainingUses, unitName, unitPrice } = this.args ?? {}
    return remainingUses ? `剩余${remainingUses}次克隆音色` : `每${unitName ?? '秒'}${unitPrice ?? 0}点克隆音色`
  }

  addVoice = () => this.lockFields(this.send())

  private async send() {
    if (!this.form.check()) return false
    const voiceSourceUrl = await this.sound.addressToSend('请先录音')
    if (!voiceSourceUrl) return false
    const extraParams = { platformServiceId: this.args?.id ?? null, voiceSourceUrl }
    if (!(await this.form.send('/appapi/voice/add', extraParams, '操作成功'))) return false
    if (this.isForVideo) returnWithClone(this, 'voice')
    else showInStudio(this, 'voice')
    return true
  }
}

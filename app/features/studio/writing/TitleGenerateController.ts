import { observable, observableRef } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { copyContext } from '../../../core/helpers/copyContext'
import { pushNamed } from '../../../core/pages/navigator'
import { util } from '../../../platform/util'
import { HumanModelDetailEntity } from '../../../records/digitalHuman'
import { writeJson } from '../../../records/json'
import { text } from '../../../records/mapping'
import type { Field } from '../../../ui/forms/Field'
import { Form } from '../../../ui/forms/Form'
import { StudioAccountChanged } from '../shared/studioEvents'
import { questionField } from './questionField'
import { StreamedText } from './StreamedText'

/** Assistants of these types return the whole text at once, and receive only the first answer of the form. */
const shortAnswerTypes = [1, 5]

/** The page is opened with the id of a writing assistant. */
export class TitleGenerateController extends BaseController<number | bigint> {
  readonly model = this.remoteValue(HumanModelDetailEntity, `/appapi/humanChatModel/details//${encodeURIComponent(String(this.args))}`, {
    onLoaded: ({ formList }) => {
      const fields = formList?.map((question, index) => [index, questionField(question)]) ?? []
      // The draft stores answers by index, so it is valid only for the same questions.
      this.form = new Form(this, `assistant ${this.args} ${util.sha1Hex(writeJson(formList))}`, Object.fromEntries(fields))
    },
  })
  /** Null until the questions of the assistant have loaded. */
  @observableRef accessor form: Form<Record<string, Field<any>>> | null = null
  @observable accessor showForm = true
  @observable accessor cozeText: string | null = null
  readonly streamedText = new StreamedText()
  /** True once the user has copied or used the text. The draft of the form is then deleted when the page closes. */
  private isTextUsed = false

  override onInit() {
    this.addCleanup(() => this.streamedText.stop())
    this.addCleanup(() => this.isTextUsed && this.form?.discard())
  }

  get isShortAnswer() {
    return shortAnswerTypes.includes(this.model.value?.modelType ?? 0)
  }

  /** The text so far, or an empty one if writing has failed. */
  get result(): string {
    if (this.isShortAnswer) return this.cozeText ?? ''
    return this.streamedText.hasFailed ? '' : this.streamedText.shownText
  }

  /** Costs points, so the answers are checked first. */
  generate = async () => {
    const { form } = this
    if (!form?.check()) return
    this.showForm = false
    const chatModelId = this.model.value?.id ?? null
    if (this.isShortAnswer) await this.getCozeText({ chatModelId, text: Object.values(form.params)[0] ?? '' })
    else await this.streamedText.begin({ chatModelId, text: writeJson(form.params) })
    StudioAccountChanged.fire()
  }

  private async getCozeText(params: object) {
    this.cozeText = null
    const { succeeded, dataString } = await this.change(text, '/appapi/humanChatModel/cozeText', { params })
    if (succeeded) this.cozeText = dataString
    else this.backToForm()
  }

  backToForm = () => {
    this.streamedText.stop()
    this.showForm = true
    this.isTextUsed = false
  }

  copy = async () => {
    if (await copyContext(this.result)) this.isTextUsed = true
  }
  makeVideo = () => {
    this.isTextUsed = true
    void pushNamed('/createDigitalHuman', { args: { desc: this.result } })
  }
}

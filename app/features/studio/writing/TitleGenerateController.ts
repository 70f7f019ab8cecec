import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { copyContext } from '../../../core/copyContext'
import { Draft } from '../../../core/Draft'
import { pushNamed } from '../../../core/pages/navigator'
import { showTextToast } from '../../../core/pages/toast'
import { HumanModelDetailEntity } from '../../../records/digitalHuman'
import { text } from '../../../records/mapping'
import { StudioAccountChanged } from '../shared/studioEvents'
import { type Answer, answersText, Question } from './AssistantForm'
import { Writing } from './Writing'

/** These answer in one piece, to the first question alone. */
const shortAnswerTypes = [1, 5]

/** Opened with the id of a writing assistant. */
export class TitleGenerateController extends BaseController<number | bigint> {
  @observable accessor modelDetail: HumanModelDetailEntity | null = null
  @observable accessor questions: Question[] = []
  @observable accessor showForm = true
  @observable accessor cozeText: string | null = null
  readonly writing = new Writing()
  private readonly draft = new Draft(this, `assistant ${this.args}`, { answers: [] as Answer[] })
  /** The user has what came of the answers: the next text begins anew. */
  private isTaken = false

  override onInit() {
    this.readPage(this.getHumanChatModelDetail)
    this.untilClosed(() => this.writing.stop())
    this.untilClosed(() => this.isTaken && this.draft.discard())
  }

  getHumanChatModelDetail = async () => {
    const path = `/appapi/humanChatModel/details//${encodeURIComponent(String(this.args))}`
    const { result } = await this.postRequest(HumanModelDetailEntity, path)
    if (!result) return
    this.modelDetail = result
    const items = result.formList ?? []
    const { answers } = this.draft.form
    for (const place of items.keys()) answers[place] ??= { text: '', chosen: [] }
    this.questions = items.map((item, place) => new Question(item, answers[place]!))
  }

  get isShortAnswer() {
    return shortAnswerTypes.includes(this.modelDetail?.modelType ?? 0)
  }

  /** What has been written, as far as it can be used. */
  get result(): string {
    if (this.isShortAnswer) return this.cozeText ?? ''
    return this.writing.hasFailed ? '' : this.writing.shownText
  }

  /** Costs points, so nothing is written while an answer is missing. */
  generate = async () => {
    const missing = this.questions.find(({ isRequired, isAnswered }) => isRequired && !isAnswered)
    if (missing) return showTextToast(missing.request)
    this.showForm = false
    const chatModelId = this.modelDetail?.id ?? null
    if (this.isShortAnswer) await this.getCozeText(chatModelId)
    else await this.writing.begin({ chatModelId, text: answersText(this.questions) })
    StudioAccountChanged.fire()
  }

  private async getCozeText(chatModelId: number | bigint | null) {
    this.cozeText = null
    const params = { chatModelId, text: this.questions[0]?.answer.text ?? '' }
    const { succeeded, dataString } = await this.change(text, '/appapi/humanChatModel/cozeText', { params })
    if (succeeded) this.cozeText = dataString
    else this.backToForm()
  }

  backToForm = () => {
    this.writing.stop()
    this.showForm = true
    this.isTaken = false
  }

  copy = async () => {
    if (await copyContext(this.result)) this.isTaken = true
  }
  makeVideo = () => {
    this.isTaken = true
    void pushNamed('/createDigitalHuman', { args: { desc: this.result } })
  }
}

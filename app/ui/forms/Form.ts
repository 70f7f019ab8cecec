import { observableRef } from 'mobx'
import type { BaseController, ChangeOptions } from '../../core/BaseController'
import { Draft } from '../../core/Draft'
import { refuse } from '../../core/pages/toast'
import { writeJson } from '../../records/json'
import { Attachments } from '../../services/uploads/Attachments'
import type { SentFile } from '../../services/uploads/SentFile'
import type { Fields, ValuesOf } from './Field'
import { emptyValues, FilledRows } from './FilledRows'

interface FormOptions<Values> extends Pick<ChangeOptions, 'onFail' | 'about'> {
  /** Finds out whether what was sent is there, where the answer got lost. */
  hasHappened?: (sent: any) => Promise<boolean>
  /** Asks whether the user goes on with a form that was left: false gives it up, undefined keeps it. Without the question, they go on. */
  goesOn?: (earlier: Values) => Promise<boolean | undefined>
  start?: Partial<Values>
  /** Nothing of it stays on the phone. */
  isSecret?: boolean
  /** It goes out however much is missing: the back end says what it wants. Only what is written and wrong keeps it here. */
  isJudgedByBackEnd?: boolean
  /** Makes of the values what goes out, where they do not go as they are: `multipart` for a form with pictures in it. */
  pack?: (sent: Record<string, unknown>) => object | Promise<object>
}

/**
 * What a user fills in on a page: declared row by row, kept as a draft, checked from top to bottom, and sent once, when all of
 * its files are there. Whatever offers to send it holds the page meanwhile, as a `SendButton` does.
 */
export class Form<F extends Fields> extends FilledRows<F> {
  /** The row that the last try to send has stopped at, and what it held if the back end has refused that. Each try makes a new one. */
  @observableRef private accessor told: { name: string; refused?: string } | null = null
  private readonly draft: Draft<ValuesOf<F>>
  private readonly attachments = new Map<string, Attachments>()
  /** The rows that the page has shown. */
  private readonly drawn = new Set<string>()

  constructor(
    private readonly controller: BaseController<any>,
    /** Forms of one name go on where the last was left: what belongs to one customer or order has their id in it. */
    name: string,
    fields: F,
    private readonly options: FormOptions<ValuesOf<F>> = {},
  ) {
    const draft = new Draft(controller, name, { ...emptyValues(fields), ...options.start }, options.goesOn, options.isSecret)
    super(fields, draft.form)
    this.draft = draft
    for (const [key, { store }] of Object.entries(fields))
      if (store) this.follow(key, new Attachments(store, () => this.values[key] as SentFile[]))
  }

  private follow(name: string, attachments: Attachments) {
    this.attachments.set(name, attachments)
    void attachments.uploadAll()
    this.controller.untilClosed(attachments.stop)
  }

  override draws(name: string) {
    this.drawn.add(name)
  }

  override attachmentsOf(name: string) {
    return this.attachments.get(name)
  }

  override mustHave(name: string): boolean {
    const { must } = this.fields[name]!
    return typeof must === 'function' ? must(this.values) : must
  }
  private isEmpty = (name: string) => this.fields[name]!.isEmpty(this.values[name])

  /** What is missing or wrong in a row. */
  private faultIn = (name: string): string | undefined => {
    const { hint, missing = hint, faultIn } = this.fields[name]!
    if (!this.isEmpty(name)) return faultIn?.(this.values[name], this.values)
    return this.mustHave(name) ? missing : undefined
  }

  /** The row that is marked: the one that the user was told of, until it is in order, or holds something else than was refused. */
  override get fault() {
    const { told } = this
    const isStillWrong = told && (told.refused === undefined ? this.faultIn(told.name) : told.refused === writeJson(this.values[told.name]))
    return isStillWrong ? told : null
  }

  /** Marks the first of these rows that is missing or wrong and says what it wants. Answers whether there is none. */
  check(names: string[] = this.shown): boolean {
    const counts = (name: string) => this.isShown(name) && !(this.options.isJudgedByBackEnd && this.isEmpty(name))
    const name = names.filter(counts).find(this.faultIn)
    this.told = name === undefined ? null : { name }
    if (name === undefined) return true
    if (this.drawn.size && !this.drawn.has(name)) throw new Error(`The form wants "${name}", which no FormRows of its page draws`)
    return refuse(this.faultIn(name)!)
  }

  /** Marks the row that a refusal speaks of, by its title or the end of that: "请选择地域" speaks of "协作地域". */
  private tellOfRefused(text: string) {
    const isNamedBy = (length: number) => (name: string) => {
      const end = this.fields[name]!.title.slice(-length)
      return end !== '' && text.includes(end)
    }
    const name = this.shown.find(isNamedBy(Number.POSITIVE_INFINITY)) ?? this.shown.find(isNamedBy(2))
    this.told = name === undefined ? null : { name, refused: writeJson(this.values[name]) }
  }

  /** What goes out of what is shown now. */
  get sent(): Record<string, unknown> {
    const parts = this.shown.map((name) => this.fields[name]!.sends?.(this.values[name]) ?? { [name]: this.values[name] })
    return Object.assign({}, ...parts)
  }

  /** Sends the form, with what else belongs to it, and answers whether it has arrived. `checks` are those of a `SharedText`. */
  send = async (path: string, more: object = {}, doneText?: string, checks?: ChangeOptions): Promise<boolean> => {
    if (!this.check()) return false
    const uploads = [...this.attachments.values()].map(({ uploadAllToSend }) => uploadAllToSend())
    if (uploads.length && !(await this.controller.waitFor(Promise.all(uploads), '附件上传中')).every(Boolean)) return false
    const { pack = (one) => one, about, hasHappened, onFail = refuse } = this.options
    const sent = { ...this.sent, ...more }
    return this.draft.send(path, await pack(sent), doneText, {
      about,
      hasHappened: hasHappened && (() => hasHappened(sent)),
      ...checks,
      onFail: (text, code) => {
        onFail(text, code)
        this.tellOfRefused(text)
      },
    })
  }

  /** The user gives it up, or it was sent in another way: the next one begins empty. */
  discard = () => this.draft.discard()
}

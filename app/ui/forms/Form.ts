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
  /** Checks whether the form was saved. Called if the response is lost. */
  hasHappened?: (sent: any) => Promise<boolean>
  /** Asks whether to restore an earlier draft: false deletes it, undefined keeps it. Without this, it is always restored. */
  goesOn?: (earlier: Values) => Promise<boolean | undefined>
  start?: Partial<Values>
  /** The form is never stored on the phone. */
  isSecret?: boolean
  /** Sends the form even if required fields are empty, because the back end checks them. Only a wrong value prevents sending. */
  isJudgedByBackEnd?: boolean
  /** Converts the values before sending, such as `multipart` for a form with images. */
  pack?: (sent: Record<string, unknown>) => object | Promise<object>
}

/**
 * A form on a page: declared row by row, kept as a draft, and checked from top to bottom. It is sent once, after all its files
 * are uploaded. The caller has to disable its fields meanwhile, as `SendButton` does.
 */
export class Form<F extends Fields> extends FilledRows<F> {
  /**
   * The row where the last attempt to send stopped. `refused` is its value, if the back end has rejected that. Each attempt
   * creates a new object, so that the page scrolls to the row again.
   */
  @observableRef private accessor lastFault: { name: string; refused?: string } | null = null
  private readonly draft: Draft<ValuesOf<F>>
  private readonly attachments = new Map<string, Attachments>()
  /** Names of the rows that the page has shown. */
  private readonly drawn = new Set<string>()

  constructor(
    private readonly controller: BaseController<any>,
    /** Forms with the same name share a draft. So a form about one customer or order needs the id in its name. */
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

  /** Returns a message if a row is missing or wrong. */
  private faultIn = (name: string): string | undefined => {
    const { hint, missing = hint, faultIn } = this.fields[name]!
    if (!this.isEmpty(name)) return faultIn?.(this.values[name], this.values)
    return this.mustHave(name) ? missing : undefined
  }

  /** The row where sending has stopped, until it is corrected, or until the rejected value has changed. */
  override get fault() {
    const { lastFault } = this
    const isStillWrong =
      lastFault &&
      (lastFault.refused === undefined ? this.faultIn(lastFault.name) : lastFault.refused === writeJson(this.values[lastFault.name]))
    return isStillWrong ? lastFault : null
  }

  /** Marks the first of these rows that is missing or wrong, and shows its message. Returns whether all rows are in order. */
  check(names: string[] = this.shown): boolean {
    const counts = (name: string) => this.isShown(name) && !(this.options.isJudgedByBackEnd && this.isEmpty(name))
    const name = names.filter(counts).find(this.faultIn)
    this.lastFault = name === undefined ? null : { name }
    if (name === undefined) return true
    if (this.drawn.size && !this.drawn.has(name)) throw new Error(`The form wants "${name}", which no FormRows of its page draws`)
    return refuse(this.faultIn(name)!)
  }

  /** Marks the row that a message of the back end names, by its title or the end of it: "请选择地域" means "协作地域". */
  private markRefused(text: string) {
    const isNamedBy = (length: number) => (name: string) => {
      const end = this.fields[name]!.title.slice(-length)
      return end !== '' && text.includes(end)
    }
    const name = this.shown.find(isNamedBy(Number.POSITIVE_INFINITY)) ?? this.shown.find(isNamedBy(2))
    this.lastFault = name === undefined ? null : { name, refused: writeJson(this.values[name]) }
  }

  /** The request parameters of the rows that are shown. */
  get sent(): Record<string, unknown> {
    const parts = this.shown.map((name) => this.fields[name]!.sends?.(this.values[name]) ?? { [name]: this.values[name] })
    return Object.assign({}, ...parts)
  }

  /** Sends the form together with `more`, and resolves to whether it has arrived. `checks` are those of a `SharedText`. */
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
        this.markRefused(text)
      },
    })
  }

  /** Deletes the draft, because the user gives up or has sent the form in another way. */
  discard = () => this.draft.discard()
}

import { observableRef } from 'mobx'
import type { BaseController, ChangeOptions } from '../../core/BaseController'
import { Draft } from '../../core/Draft'
import { showErrorToast } from '../../core/pages/toast'
import { writeJson } from '../../records/json'
import type { Attachment } from '../../services/uploads/Attachment'
import { Attachments } from '../../services/uploads/Attachments'
import type { Fields, ValuesOf } from './Field'
import { emptyValues, FieldSet } from './FieldSet'

interface FormOptions<Values> extends Pick<ChangeOptions, 'onFail' | 'subject'> {
  /** Checks whether the form was saved. Called if the response is lost. */
  hasHappened?: (sent: any) => Promise<boolean>
  /** Asks whether to restore an earlier draft: false deletes it, undefined keeps it. Without this, it is always restored. */
  confirmRestore?: (earlier: Values) => Promise<boolean | undefined>
  start?: Partial<Values>
  /** The form is never stored on the phone. */
  isSecret?: boolean
  /** Sends the form even if required fields are empty, because the back end checks them. Only a wrong value prevents sending. */
  allowsEmptyFields?: boolean
  /** Converts the values before sending, such as `multipart` for a form with images. */
  pack?: (sent: Record<string, unknown>) => object | Promise<object>
}

/**
 * A form on a page: declared row by row, kept as a draft, and checked from top to bottom. It is sent once, after all its files
 * are uploaded. The caller has to disable its fields meanwhile, as `SendButton` does.
 */
export class Form<F extends Fields> extends FieldSet<F> {
  /**
   * The row that prevented the last attempt to send. If the back end has rejected the row's value, `refusedValue` is that value
   * as JSON. Each attempt creates a new object, so that the page scrolls to the row again.
   */
  @observableRef private accessor lastFault: { name: string; refusedValue?: string } | null = null
  private readonly draft: Draft<ValuesOf<F>>
  private readonly attachments = new Map<string, Attachments>()
  /** Names of the rows that the page has shown. */
  private readonly renderedNames = new Set<string>()

  constructor(
    private readonly controller: BaseController<any>,
    /** Forms with the same name share a draft. So a form about one customer or order needs the id in its name. */
    name: string,
    fields: F,
    private readonly options: FormOptions<ValuesOf<F>> = {},
  ) {
    const draft = new Draft(controller, name, { ...emptyValues(fields), ...options.start }, options.confirmRestore, options.isSecret)
    super(fields, draft.form)
    this.draft = draft
    for (const [key, { upload }] of Object.entries(fields))
      if (upload) this.addAttachments(key, new Attachments(upload, () => this.values[key] as Attachment[]))
  }

  private addAttachments(name: string, attachments: Attachments) {
    this.attachments.set(name, attachments)
    void attachments.uploadAll()
    this.controller.addCleanup(attachments.stop)
  }

  override markRendered(name: string) {
    this.renderedNames.add(name)
  }

  override attachmentsOf(name: string) {
    return this.attachments.get(name)
  }

  override isRequired(name: string): boolean {
    const { must } = this.fields[name]!
    return typeof must === 'function' ? must(this.values) : must
  }
  private isEmpty = (name: string) => this.fields[name]!.isEmpty(this.values[name])

  /** Returns a message if a row is missing or wrong. */
  private validate = (name: string): string | undefined => {
    const { hint, missing = hint, validate } = this.fields[name]!
    if (!this.isEmpty(name)) return validate?.(this.values[name], this.values)
    return this.isRequired(name) ? missing : undefined
  }

  /**
   * The row that `check` or the back end has rejected last. Becomes null when the user corrects the row. After a rejection by the
   * back end, any other value is accepted as a correction.
   */
  override get fault() {
    const { lastFault } = this
    const isStillWrong =
      lastFault &&
      (lastFault.refusedValue === undefined
        ? this.validate(lastFault.name)
        : lastFault.refusedValue === writeJson(this.values[lastFault.name]))
    return isStillWrong ? lastFault : null
  }

  /** Marks the first row that is missing or wrong, and shows its message. Returns whether all rows in `names` are in order. */
  check(names: string[] = this.shown): boolean {
    const isChecked = (name: string) => this.isShown(name) && !(this.options.allowsEmptyFields && this.isEmpty(name))
    const faultyName = names.filter(isChecked).find(this.validate)
    this.lastFault = faultyName === undefined ? null : { name: faultyName }
    if (faultyName === undefined) return true
    if (this.renderedNames.size && !this.renderedNames.has(faultyName))
      throw new Error(`The form wants "${faultyName}", which no FormRows of its page draws`)
    return showErrorToast(this.validate(faultyName)!)
  }

  /** Marks the row that the back end's message names, by its title or the title's last two characters: "请选择地域" means "协作地域". */
  private markRefused(text: string) {
    const includesTitleEnd = (length: number) => (name: string) => {
      const titleEnd = this.fields[name]!.title.slice(-length)
      return titleEnd !== '' && text.includes(titleEnd)
    }
    const refusedName = this.shown.find(includesTitleEnd(Number.POSITIVE_INFINITY)) ?? this.shown.find(includesTitleEnd(2))
    this.lastFault = refusedName === undefined ? null : { name: refusedName, refusedValue: writeJson(this.values[refusedName]) }
  }

  /** The request parameters of all fields, except those that their `when` excludes. */
  get params(): Record<string, unknown> {
    const parts = this.shown.map((name) => this.fields[name]!.toParams?.(this.values[name]) ?? { [name]: this.values[name] })
    return Object.assign({}, ...parts)
  }

  /** Sends the form with `extraParams`, and resolves to whether it has arrived. `submitOptions` come from a `SharedText`. */
  send = async (path: string, extraParams: object = {}, doneText?: string, submitOptions?: ChangeOptions): Promise<boolean> => {
    if (!this.check()) return false
    const uploads = [...this.attachments.values()].map(({ uploadAllToSend }) => uploadAllToSend())
    if (uploads.length && !(await this.controller.showLoadingDuring(Promise.all(uploads), '附件上传中')).every(Boolean)) return false
    const { pack = (values) => values, subject, hasHappened, onFail = showErrorToast } = this.options
    const sentParams = { ...this.params, ...extraParams }
    return this.draft.send(path, await pack(sentParams), doneText, {
      subject,
      hasHappened: hasHappened && (() => hasHappened(sentParams)),
      ...submitOptions,
      onFail: (text, code) => {
        onFail(text, code)
        this.markRefused(text)
      },
    })
  }

  /** Deletes the draft, because the user gives up or has sent the form in another way. */
  discard = () => this.draft.discard()
}

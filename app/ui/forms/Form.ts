import { observable } from 'mobx'
import type { ReactNode } from 'react'
import type { BaseController } from '../../core/BaseController'
import { Draft } from '../../core/Draft'
import { refuse } from '../../core/pages/toast'
import { Attachments } from '../../services/uploads/Attachments'
import type { SentFile } from '../../services/uploads/SentFile'
import type { Store } from '../../services/uploads/uploadMissing'

/** What a row needs to draw a field. */
export interface DrawnField<Value> {
  title: string
  hint: string
  must: boolean
  value: Value
  change: (value: Value) => void
  isFaulty: boolean
  /** Outlined below its title, or a white row with the value at the right. */
  look: 'boxes' | 'rows'
  /** Of a field with files. */
  attachments?: Attachments
}

/** One row of a form: what it is called, what it must hold, how it is drawn and what is sent of it. Mostly made by those of `fields`. */
export interface Field<Value> {
  title: string
  /** Stands in the empty field. */
  hint: string
  /** What is said where it must not stay empty; by default the hint. */
  missing?: string
  /** A star: the form does not go out without it. */
  must: boolean
  empty: Value
  isEmpty: (value: Value) => boolean
  /** What is wrong with what has been filled in. */
  faultIn?: (value: Value, values: any) => string | undefined
  /** What goes out; by default the value under the field's own name. */
  sends?: (value: Value) => object
  /** It is shown, checked and sent only where this holds. */
  when?: (values: any) => boolean
  /** Begins anew when one of these changes. */
  resetBy?: string[]
  /** Its value is a list of files, which are kept here. */
  store?: Store
  draw: (field: DrawnField<Value>) => ReactNode
}

type Fields = Record<string, Field<any>>
type ValuesOf<F extends Fields> = { [Name in keyof F]: F[Name] extends Field<infer Value> ? Value : never }

interface FormOptions<Values> {
  /** Asks whether the user goes on with a form that was left. Without it, they do. */
  goesOn?: (earlier: Values) => Promise<boolean>
  start?: Partial<Values>
  /** Makes of the values what goes out, where they do not go as they are: `multipart` for a form with pictures in it. */
  pack?: (sent: Record<string, unknown>) => object | Promise<object>
}

/**
 * What a user fills in on a page: declared row by row, kept as a draft, checked from top to bottom, and sent once, when all of
 * its files are there.
 */
export class Form<F extends Fields> {
  readonly values: ValuesOf<F>
  /** The first row that something is wrong with, since the last try to send. A new try makes a new one. */
  @observable accessor fault: { name: string; text: string } | null = null
  private readonly draft: Draft<ValuesOf<F>>
  private readonly pack: NonNullable<FormOptions<never>['pack']>
  private readonly attachments = new Map<string, Attachments>()

  constructor(
    private readonly controller: BaseController<any>,
    /** Forms of one name go on where the last was left: what belongs to one customer or order has their id in it. */
    name: string,
    readonly fields: F,
    { goesOn, start, pack = (sent) => sent }: FormOptions<ValuesOf<F>> = {},
  ) {
    const empty = Object.fromEntries(Object.entries(fields).map(([key, field]) => [key, structuredClone(field.empty)]))
    this.draft = new Draft(controller, name, { ...empty, ...start } as ValuesOf<F>, goesOn)
    this.values = this.draft.form
    this.pack = pack
    for (const [key, { store }] of Object.entries(fields))
      if (store) this.follow(key, new Attachments(store, () => this.values[key] as SentFile[]))
  }

  private follow(name: string, attachments: Attachments) {
    this.attachments.set(name, attachments)
    void attachments.uploadAll()
    this.controller.untilClosed(attachments.stop)
  }

  attachmentsOf = (name: string) => this.attachments.get(name)

  get shown(): string[] {
    return Object.keys(this.fields).filter((name) => this.fields[name]!.when?.(this.values) ?? true)
  }

  /** Changes a field, and empties those that hang on it. */
  set = (name: string, value: unknown) => {
    if (this.values[name] === value) return
    ;(this.values as Record<string, unknown>)[name] = value
    if (this.fault?.name === name) this.fault = null
    for (const [other, { resetBy, empty }] of Object.entries(this.fields)) {
      if (other !== name && resetBy?.includes(name)) this.set(other, structuredClone(empty))
    }
  }

  private findFault(): typeof this.fault {
    for (const name of this.shown) {
      const { must, hint, missing = hint, isEmpty, faultIn } = this.fields[name]!
      const value = this.values[name]
      const text = isEmpty(value) ? must && missing : faultIn?.(value, this.values)
      if (text) return { name, text }
    }
    return null
  }

  /** Marks the first row that is missing or wrong and says what it wants. Answers whether there is none. */
  check(): boolean {
    this.fault = this.findFault()
    return this.fault === null || refuse(this.fault.text)
  }

  /** What goes out of what is shown now. */
  get sent(): Record<string, unknown> {
    const parts = this.shown.map((name) => this.fields[name]!.sends?.(this.values[name]) ?? { [name]: this.values[name] })
    return Object.assign({}, ...parts)
  }

  /** Sends the form, with what else belongs to it, and answers whether it has arrived. It stands still until then. */
  send = async (path: string, more: object = {}, doneText?: string): Promise<boolean> =>
    this.check() && this.controller.hold(this.sendChecked(path, more, doneText))

  private async sendChecked(path: string, more: object, doneText?: string) {
    const uploads = [...this.attachments.values()].map(({ uploadAllToSend }) => uploadAllToSend())
    if (uploads.length && !(await this.controller.waitFor(Promise.all(uploads), '附件上传中')).every(Boolean)) return false
    return this.draft.send(path, await this.pack({ ...this.sent, ...more }), doneText)
  }

  /** The user gives it up, or it was sent in another way: the next one begins empty. */
  discard = () => this.draft.discard()
}

import type { ReactNode } from 'react'
import type { Attachments } from '../../services/uploads/Attachments'
import type { Uploader } from '../../services/uploads/uploadRemaining'

/** The argument of `draw`, which renders the field. */
export interface FieldToDraw<Value> {
  title: string
  hint: string
  must: boolean
  value: Value
  change: (value: Value) => void
  /** Attributes of the input for screen readers. */
  aria: { 'aria-label': string; 'aria-required': boolean; 'aria-invalid': boolean }
  /** `boxes`: outlined below the title. `rows`: a white row with the value beside the title. */
  look: 'boxes' | 'rows'
  /** Only for a field with files. */
  attachments?: Attachments
}

/** One row of a form: its title, its rules, how it is drawn and what is sent. Usually created by the functions of `fields`. */
export interface Field<Value> {
  title: string
  /** Placeholder of the empty field. */
  hint: string
  /** Message if a required field is empty. Default: the hint. */
  missing?: string
  /** Whether the field is required. It is then marked with a star. */
  must: boolean | ((values: any) => boolean)
  empty: Value
  isEmpty: (value: Value) => boolean
  /** Returns a message if the value is wrong. Not called for an empty field. */
  validate?: (value: Value, values: any) => string | undefined
  /** Returns the request parameters. Default: the value under the field's name. */
  toParams?: (value: Value) => object
  /** The field is shown, checked and sent only if this returns true. */
  when?: (values: any) => boolean
  /** Names of fields. When one of them changes, this field is reset. */
  resetBy?: string[]
  /** Uploads the files, if the value is a list of files. */
  upload?: Uploader
  draw: (field: FieldToDraw<Value>) => ReactNode
}

export type Fields = Record<string, Field<any>>
export type ValuesOf<F extends Fields> = { [Name in keyof F]: F[Name] extends Field<infer Value> ? Value : never }

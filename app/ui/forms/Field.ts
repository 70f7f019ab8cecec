import type { ReactNode } from 'react'
import type { Attachments } from '../../services/uploads/Attachments'
import type { Store } from '../../services/uploads/uploadMissing'

/** What a row needs to draw a field. */
export interface DrawnField<Value> {
  title: string
  hint: string
  must: boolean
  value: Value
  change: (value: Value) => void
  /** Goes to the input: what those hear of it who can't see the row. */
  aria: { 'aria-label': string; 'aria-required': boolean; 'aria-invalid': boolean }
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
  must: boolean | ((values: any) => boolean)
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

export type Fields = Record<string, Field<any>>
export type ValuesOf<F extends Fields> = { [Name in keyof F]: F[Name] extends Field<infer Value> ? Value : never }

import { runInAction } from 'mobx'
import type { Attachments } from '../../services/uploads/Attachments'
import type { Fields, ValuesOf } from './Field'

type Name<F> = Extract<keyof F, string>

export const emptyValues = <F extends Fields>(fields: F) =>
  Object.fromEntries(Object.entries(fields).map(([name, { empty }]) => [name, structuredClone(empty)])) as ValuesOf<F>

/** Fields and their values: the filter of a list, or the base of a `Form`. */
export class FieldSet<F extends Fields> {
  constructor(
    readonly fields: F,
    readonly values: ValuesOf<F>,
  ) {}

  isShown = (name: string): boolean => this.fields[name]!.when?.(this.values) ?? true
  get shown(): Name<F>[] {
    return (Object.keys(this.fields) as Name<F>[]).filter(this.isShown)
  }

  /** Changes a field, and resets the fields that depend on it. */
  set = (name: string, value: unknown) =>
    runInAction(() => {
      if (this.values[name] === value) return
      ;(this.values as Record<string, unknown>)[name] = value
      for (const [otherName, { resetBy, empty }] of Object.entries(this.fields)) {
        if (otherName !== name && resetBy?.includes(name)) this.set(otherName, structuredClone(empty))
      }
    })

  /** Whether the field is marked as required. In a filter, none is. */
  isRequired(_name: string): boolean {
    return false
  }
  /** The row that is marked, because its value is missing or wrong. */
  get fault(): { name: string } | null {
    return null
  }
  attachmentsOf(_name: string): Attachments | undefined {
    return undefined
  }
  /** Called when the page shows this row. */
  markRendered(_name: string) {}
}

import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect, useRef } from 'react'
import { LockableFields } from '../../core/pages/LockableFields'
import type { Fields } from './Field'
import type { FieldSet } from './FieldSet'
import styles from './forms.module.css'

interface FormRowsProps<F extends Fields> {
  form: FieldSet<F>
  /** `boxes`: outlined fields below their titles. `rows`: white rows with the value beside the title. */
  look?: 'boxes' | 'rows'
  /** Shows only these fields, in this order. A field that the page shows nowhere is still sent, with its initial value. */
  only?: readonly Extract<keyof F, string>[]
  /** Shows all fields except these, which the page shows elsewhere. Unlike with `only`, a field added later appears by itself. */
  except?: readonly Extract<keyof F, string>[]
}

/** The rows of a form or a filter. If a row prevents sending, it is marked and scrolled into view. */
export const FormRows = observer(function FormRows<F extends Fields>({ form, look = 'boxes', only, except }: FormRowsProps<F>) {
  const rows = only?.filter(form.isShown) ?? form.shown.filter((name) => !except?.includes(name))
  return (
    <LockableFields>
      {rows.map((name) => (
        <Row key={name} form={form} name={name} look={look} />
      ))}
    </LockableFields>
  )
}) as <F extends Fields>(props: FormRowsProps<F>) => ReactNode // `observer` drops the type parameter

const Row = observer(function Row({ form, name, look }: { form: FieldSet<any>; name: string; look: 'boxes' | 'rows' }) {
  const row = useRef<HTMLDivElement>(null)
  const fault = form.fault?.name === name ? form.fault : null
  useEffect(() => form.markRendered(name), [form, name])
  useEffect(() => {
    const hiddenPanel = row.current?.closest('[role=tabpanel][inert]')
    if (fault && !hiddenPanel) row.current?.scrollIntoView({ block: 'center', behavior: 'smooth' })
  }, [fault])
  const { title, hint, draw } = form.fields[name]!
  const isRequired = form.isRequired(name)
  return (
    <div ref={row} className={fault ? styles.faulty : undefined}>
      {draw({
        title,
        hint,
        must: isRequired,
        look,
        value: form.values[name],
        change: (value: unknown) => form.set(name, value),
        aria: { 'aria-label': title, 'aria-required': isRequired, 'aria-invalid': fault !== null },
        attachments: form.attachmentsOf(name),
      })}
    </div>
  )
})

import type { ReactNode } from 'react'
import type { HumanModelDetailFormList } from '../../../records/digitalHuman'
import { CheckBox } from '../../../ui/fields/CheckBox'
import { Radio } from '../../../ui/fields/Radio'
import { buildTitle } from '../../../ui/forms/buildTitle'
import type { DrawnField, Field } from '../../../ui/forms/Field'
import { choice, field, longText, text } from '../../../ui/forms/fields'
import { showPickerModal } from '../../../ui/sheets/showPickerModal'
import styles from './questionField.module.css'

type Question = HumanModelDetailFormList
/** A text, or the indexes of the selected options. */
type Answer = string | number | number[] | null

const written = ({ placeholder }: Question) => ({ hint: placeholder ?? '', isEmpty: (answer: string) => !answer.trim() })

/** Draws the options of a question below each other. */
const listed = (
  { title, must }: Pick<DrawnField<never>, 'title' | 'must'>,
  { options }: Question,
  draw: (label: string | null, place: number) => ReactNode,
) => (
  <>
    {buildTitle(title, { hasStar: must })}
    <fieldset className={styles.options} aria-label={title}>
      {options?.map(({ label }, place) => draw(label, place))}
    </fieldset>
  </>
)

const kinds: Record<string, (title: string, question: Question) => Field<any>> = {
  1: (title, question) => text(title, written(question)),
  2: (title, question) => longText(title, written(question)),
  3: (title, { options }) => {
    const items = options?.map(({ label }, place) => ({ categoryName: label, place })) ?? []
    const turnWheel = async (place: number | null) => (await showPickerModal(items, { title: '选择项', index: place ?? 0 }))?.place
    return choice(title, turnWheel, { hint: '请选择', show: (place) => items[place]?.categoryName })
  },
  4: (title, question) =>
    field<number | null>({
      title,
      empty: null,
      draw: (drawn) =>
        listed(drawn, question, (label, place) => (
          <Radio key={place} name={title} checked={drawn.value === place} onChange={() => drawn.change(place)}>
            {label}
          </Radio>
        )),
    }),
  5: (title, question) =>
    field<number[]>({
      title,
      empty: [],
      isEmpty: (places) => places.length === 0,
      draw: (drawn) =>
        listed(drawn, question, (label, place) => {
          const others = drawn.value.filter((other) => other !== place)
          return (
            <CheckBox key={place} checked={drawn.value.includes(place)} onChange={(on) => drawn.change(on ? [...others, place] : others)}>
              {label}
            </CheckBox>
          )
        }),
    }),
}
const unknown = (title: string) => field({ title, empty: '', isEmpty: () => false, draw: () => null })

/** Returns the form field for a question of an assistant. The answer is sent under the question's `field`. */
export function questionField(question: Question): Field<any> {
  const { formType, field: key, name, isRequired, options } = question
  const row = (kinds[formType ?? ''] ?? unknown)(name ?? '', question)
  const valueAt = (place: number) => options?.[place]?.value ?? null
  const sentOf = (answer: Answer) => {
    if (Array.isArray(answer)) return answer.map((place) => `${valueAt(place) ?? ''},`).join('')
    return typeof answer === 'number' ? valueAt(answer) : answer
  }
  return {
    ...row,
    must: isRequired === '1',
    missing: `请${row.empty === '' ? '输入' : '选择'}${row.title}`,
    toParams: (answer: Answer) => ({ [String(key)]: sentOf(answer) }),
  }
}

import type { ReactNode } from 'react'
import type { HumanModelDetailFormList } from '../../../records/digitalHuman'
import { CheckBox } from '../../../ui/fields/CheckBox'
import { Radio } from '../../../ui/fields/Radio'
import { buildTitle } from '../../../ui/forms/buildTitle'
import type { Field, FieldToDraw } from '../../../ui/forms/Field'
import { choice, field, longText, text } from '../../../ui/forms/fields'
import { showPickerModal } from '../../../ui/sheets/showPickerModal'
import styles from './questionField.module.css'

type Question = HumanModelDetailFormList
/** A text, or the indexes of the selected options. */
type Answer = string | number | number[] | null

const textOptions = ({ placeholder }: Question) => ({ hint: placeholder ?? '', isEmpty: (answer: string) => !answer.trim() })

/** Draws the options of a question below each other. */
const drawOptions = (
  { title, must }: Pick<FieldToDraw<never>, 'title' | 'must'>,
  { options }: Question,
  draw: (label: string | null, index: number) => ReactNode,
) => (
  <>
    {buildTitle(title, { hasStar: must })}
    <fieldset className={styles.options} aria-label={title}>
      {options?.map(({ label }, index) => draw(label, index))}
    </fieldset>
  </>
)

const createFieldByType: Record<string, (title: string, question: Question) => Field<any>> = {
  1: (title, question) => text(title, textOptions(question)),
  2: (title, question) => longText(title, textOptions(question)),
  3: (title, { options }) => {
    const items = options?.map(({ label }, index) => ({ categoryName: label, index })) ?? []
    const pickIndex = async (index: number | null) => (await showPickerModal(items, { title: '选择项', index: index ?? 0 }))?.index
    return choice(title, pickIndex, { hint: '请选择', show: (index) => items[index]?.categoryName })
  },
  4: (title, question) =>
    field<number | null>({
      title,
      empty: null,
      draw: (drawn) =>
        drawOptions(drawn, question, (label, index) => (
          <Radio key={index} name={title} checked={drawn.value === index} onChange={() => drawn.change(index)}>
            {label}
          </Radio>
        )),
    }),
  5: (title, question) =>
    field<number[]>({
      title,
      empty: [],
      isEmpty: (indexes) => indexes.length === 0,
      draw: (drawn) =>
        drawOptions(drawn, question, (label, index) => {
          const otherIndexes = drawn.value.filter((selectedIndex) => selectedIndex !== index)
          return (
            <CheckBox
              key={index}
              checked={drawn.value.includes(index)}
              onChange={(isChecked) => drawn.change(isChecked ? [...otherIndexes, index] : otherIndexes)}
            >
              {label}
            </CheckBox>
          )
        }),
    }),
}
const createUnknownField = (title: string) => field({ title, empty: '', isEmpty: () => false, draw: () => null })

/** Returns the form field for a question of an assistant. The answer is sent under the question's `field`. */
export function questionField(question: Question): Field<any> {
  const { formType, field: key, name, isRequired, options } = question
  const fieldData = (createFieldByType[formType ?? ''] ?? createUnknownField)(name ?? '', question)
  const optionValueAt = (index: number) => options?.[index]?.value ?? null
  const valueToSend = (answer: Answer) => {
    if (Array.isArray(answer)) return answer.map((index) => `${optionValueAt(index) ?? ''},`).join('')
    return typeof answer === 'number' ? optionValueAt(answer) : answer
  }
  return {
    ...fieldData,
    must: isRequired === '1',
    missing: `请${fieldData.empty === '' ? '输入' : '选择'}${fieldData.title}`,
    toParams: (answer: Answer) => ({ [String(key)]: valueToSend(answer) }),
  }
}

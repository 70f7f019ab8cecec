import { observer } from 'mobx-react-lite'
import { bind } from '../../../ui/fields/bind'
import { CheckBox } from '../../../ui/fields/CheckBox'
import { Radio } from '../../../ui/fields/Radio'
import { buildMaxLineTextField, buildTextField } from '../../../ui/forms/buildTextField'
import { buildTitle } from '../../../ui/forms/buildTitle'
import { showPickerModal } from '../../../ui/sheets/showPickerModal'
import type { Question } from './AssistantForm'
import styles from './QuestionField.module.css'

async function turnWheel({ options, answer }: Question) {
  const items = options.map(({ label }, place) => ({ categoryName: label, place }))
  const item = await showPickerModal(items, { title: '选择项', index: answer.chosen[0] })
  if (item) answer.chosen = [item.place]
}

/** One of them, or any. */
const Options = observer(function Options({ question }: { question: Question }) {
  const { kind, options, answer, item } = question
  const { chosen } = answer
  const isOneOf = kind === 'oneOf'
  return (
    <fieldset className={styles.options} aria-label={item.name ?? ''}>
      {options.map(({ label }, place) =>
        isOneOf ? (
          <Radio
            // biome-ignore lint/suspicious/noArrayIndexKey: an option is its place
            key={place}
            name={`${item.field}`}
            checked={chosen[0] === place}
            onChange={() => {
              answer.chosen = [place]
            }}
          >
            {label}
          </Radio>
        ) : (
          <CheckBox
            // biome-ignore lint/suspicious/noArrayIndexKey: an option is its place
            key={place}
            checked={chosen.includes(place)}
            onChange={(isChosen) => {
              answer.chosen = isChosen ? [...chosen, place] : chosen.filter((other) => other !== place)
            }}
          >
            {label}
          </CheckBox>
        ),
      )}
    </fieldset>
  )
})

export const QuestionField = observer(function QuestionField({ question }: { question: Question }) {
  const { kind, item, options, answer, isRequired } = question
  const field = {
    ...bind(answer, 'text'),
    'aria-label': item.name ?? '',
  }
  if (!kind) return null
  return (
    <>
      {buildTitle(item.name ?? '', { hasStar: isRequired })}
      {kind === 'line' && buildTextField(item.placeholder ?? '', field)}
      {kind === 'lines' && buildMaxLineTextField({ ...field, hintText: item.placeholder ?? '', maxLines: 6 })}
      {kind === 'wheel' &&
        buildTextField('请选择', {
          value: options[answer.chosen[0] ?? -1]?.label ?? '',
          'aria-label': field['aria-label'],
          onTap: () => turnWheel(question),
        })}
      {(kind === 'oneOf' || kind === 'anyOf') && <Options question={question} />}
    </>
  )
})

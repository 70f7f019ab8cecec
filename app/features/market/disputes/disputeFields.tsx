import { buildMaxLineTextField } from '../../../ui/forms/buildTextField'
import { buildTitle } from '../../../ui/forms/buildTitle'
import { field, photos } from '../../../ui/forms/fields'
import styles from './disputeFields.module.css'

export interface Reason {
  label: string | null
  value: string | null
}

/** Buttons to select a reason. With `multiple`, the user can select any number, and the order of the taps is kept. */
export const reasonsField = (title: string, getReasons: () => readonly Reason[], { multiple }: { multiple?: boolean } = {}) =>
  field<string[]>({
    title,
    empty: [],
    must: false,
    draw: ({ value: chosen, change }) => {
      const choose = (value: string) => {
        if (!multiple) return change([value])
        change(chosen.includes(value) ? chosen.filter((other) => other !== value) : [...chosen, value])
      }
      return (
        <>
          {buildTitle(title, { hasStar: false })}
          <div className={styles.reasons}>
            {getReasons().map(({ label, value }) => (
              <button key={value} type="button" aria-pressed={chosen.includes(value!)} onClick={() => choose(value!)}>
                {label}
              </button>
            ))}
          </div>
        </>
      )
    },
  })

/** A text field for an explanation, with a character count. */
export const explanationField = (title: string, { hint, missing }: { hint: string; missing: string }) =>
  field({
    title,
    hint,
    missing,
    empty: '',
    draw: ({ value, change, aria }) => (
      <>
        {buildTitle(title)}
        <div className={styles.explanation}>
          {buildMaxLineTextField({
            hintText: hint,
            minLines: 4,
            maxLines: 6,
            value,
            onChange: change,
            ...aria,
          })}
          <span>{[...value].length}字</span>
        </div>
      </>
    ),
  })

export const evidenceField = (name: string, note?: string) => photos('证据材料', name, { addText: '添加照片', note })

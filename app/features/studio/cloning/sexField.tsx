import { field } from '../../../ui/forms/fields'
import styles from './sexField.module.css'

const sexNames: [value: number, name: string][] = [
  [1, '男'],
  [2, '女'],
]

/** The sex of the person who is cloned. */
export const sexField = () =>
  field<number>({
    title: '性别',
    empty: 1,
    isEmpty: () => false,
    draw: ({ title, value, change }) => (
      <fieldset className={styles.choice} aria-label={title}>
        {title}：
        {sexNames.map(([sex, name]) => (
          <label key={sex}>
            <input type="radio" name={title} checked={sex === value} onChange={() => change(sex)} />
            <span>{name}</span>
          </label>
        ))}
      </fieldset>
    ),
  })

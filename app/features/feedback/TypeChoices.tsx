import type { BillDictEntity } from '../../records/configuration'
import styles from './TypeChoices.module.css'

interface TypeChoicesProps {
  label: string
  /** Null keeps a row free for them. */
  types: BillDictEntity[] | null
  /** The value of the chosen type. */
  chosen: string | null
  onChoose: (value: string | null) => void
}

/** One of a few, four to a row. */
export function TypeChoices({ label, types, chosen, onChoose }: TypeChoicesProps) {
  if (!types) return <div className={styles.waiting} />
  if (types.length === 0) return null
  return (
    <div className={styles.choices} role="radiogroup" aria-label={label}>
      {types.map((type) => (
        // biome-ignore lint/a11y/useSemanticElements: a button that is one of several
        <button
          key={`${type.dictValue} ${type.dictLabel}`}
          type="button"
          role="radio"
          aria-checked={type.dictValue !== null && type.dictValue === chosen}
          onClick={() => onChoose(type.dictValue)}
        >
          {type.dictLabel}
        </button>
      ))}
    </div>
  )
}

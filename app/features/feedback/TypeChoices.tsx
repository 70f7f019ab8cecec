import type { BillDictEntity } from '../../records/configuration'
import styles from './TypeChoices.module.css'

interface TypeChoicesProps {
  label: string
  /** Null keeps a row free for them. */
  types: BillDictEntity[] | null
  chosen: BillDictEntity | null
  onChoose: (type: BillDictEntity) => void
}

/** One of a few, four to a row. */
export function TypeChoices({ label, types, chosen, onChoose }: TypeChoicesProps) {
  if (!types) return <div className={styles.waiting} />
  if (types.length === 0) return null
  return (
    <div className={styles.choices} role="radiogroup" aria-label={label}>
      {types.map((type, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: an entry may come without a code
        // biome-ignore lint/a11y/useSemanticElements: a button that is one of several
        <button key={index} type="button" role="radio" aria-checked={type === chosen} onClick={() => onChoose(type)}>
          {type.dictLabel}
        </button>
      ))}
    </div>
  )
}

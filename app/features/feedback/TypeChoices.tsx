import { observer } from 'mobx-react-lite'
import type { SingleAnswer } from '../../core/answers/SingleAnswer'
import type { BillDictEntity } from '../../records/configuration'
import { TryAgainLine } from '../../ui/lists/TryAgainLine'
import styles from './TypeChoices.module.css'

export type OfferedTypes = SingleAnswer<BillDictEntity[]>

interface TypeChoicesProps {
  label: string
  offered: OfferedTypes
  /** The value of the chosen type. */
  chosen: string | null
  onChoose: (value: string | null) => void
}

/** One of a few, four to a row. A row stays free until they have come. */
export const TypeChoices = observer(function TypeChoices({ label, offered, chosen, onChoose }: TypeChoicesProps) {
  const { value: types, isComing } = offered
  if (!types?.length) return isComing ? <div className={styles.waiting} /> : <TryAgainLine answer={offered} />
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
})

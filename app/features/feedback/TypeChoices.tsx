import { observer } from 'mobx-react-lite'
import type { RemoteValue } from '../../core/remoteValues/RemoteValue'
import type { BillDictEntity } from '../../records/configuration'
import { TryAgainLine } from '../../ui/lists/TryAgainLine'
import styles from './TypeChoices.module.css'

export type FeedbackTypes = RemoteValue<BillDictEntity[]>

interface TypeChoicesProps {
  label: string
  offered: FeedbackTypes
  /** The `dictValue` of the chosen type. */
  chosen: string | null
  onChoose: (value: string | null) => void
}

/** Buttons to choose one of a few types. Until the types have loaded, the height of one row is reserved. */
export const TypeChoices = observer(function TypeChoices({ label, offered, chosen, onChoose }: TypeChoicesProps) {
  const { value: types, isPending } = offered
  if (!types?.length) return isPending ? <div className={styles.waiting} /> : <TryAgainLine source={offered} />
  return (
    <div className={styles.choices} role="radiogroup" aria-label={label}>
      {types.map((type) => (
        // biome-ignore lint/a11y/useSemanticElements: a button that works like a radio button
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

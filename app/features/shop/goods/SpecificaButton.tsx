import { observer } from 'mobx-react-lite'
import styles from './SpecificaButton.module.css'
import type { Specification } from './Specification'

/** What there is to choose of goods: a row of buttons for each dimension. */
export const SpecificaButton = observer(function SpecificaButton({ specification }: { specification: Specification }) {
  return (
    <div className={styles.dimensions}>
      {specification.offer.tree.map(({ k, k_s, v }, place) => (
        <fieldset key={k_s} className={styles.dimension}>
          <legend>{k}</legend>
          {v.map((value) => (
            <button
              key={String(value.id)}
              type="button"
              aria-pressed={specification.isChosen(place, value)}
              data-impossible={specification.isImpossible(place, value) || undefined}
              onClick={() => specification.tap(place, value)}
            >
              {value.name}
            </button>
          ))}
        </fieldset>
      ))}
    </div>
  )
})

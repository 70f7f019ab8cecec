import { observer } from 'mobx-react-lite'
import styles from './SpecificaButton.module.css'
import type { Specification } from './Specification'

/** The variants of a product: a row of buttons for each dimension, such as colour or size. */
export const SpecificaButton = observer(function SpecificaButton({ specification }: { specification: Specification }) {
  return (
    <div className={styles.dimensions}>
      {specification.variants.tree.map(({ k, k_s, v }, index) => (
        <fieldset key={k_s} className={styles.dimension}>
          <legend>{k}</legend>
          {v.map((value) => (
            <button
              key={String(value.id)}
              type="button"
              aria-pressed={specification.isChosen(index, value)}
              data-impossible={specification.isImpossible(index, value) || undefined}
              onClick={() => specification.tap(index, value)}
            >
              {value.name}
            </button>
          ))}
        </fieldset>
      ))}
    </div>
  )
})

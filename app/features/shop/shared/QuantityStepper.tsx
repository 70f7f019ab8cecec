import MinusIcon from '~icons/ph/minus-bold'
import PlusIcon from '~icons/ph/plus-bold'
import { TapButton } from '../../../ui/buttons/TapButton'
import styles from './QuantityStepper.module.css'

interface QuantityStepperProps {
  count: number | null
  /** If a callback returns a promise, its button ignores further taps until the promise settles. */
  onReduce: () => unknown
  onAdd: () => unknown
}

/** A quantity between two buttons that change it. */
export const QuantityStepper = ({ count, onReduce, onAdd }: QuantityStepperProps) => (
  <span className={styles.stepper}>
    <TapButton aria-label="减少" onTap={onReduce}>
      <MinusIcon />
    </TapButton>
    <output className={styles.count}>{count}</output>
    <TapButton aria-label="增加" onTap={onAdd}>
      <PlusIcon />
    </TapButton>
  </span>
)

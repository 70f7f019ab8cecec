import { TapButton } from '../buttons/TapButton'
import { CardRow } from './RowCard'
import styles from './SwitchRow.module.css'

interface SwitchProps {
  label: string
  isOn: boolean
  /** If this returns a promise, the switch is busy until it settles. */
  onChange: (isOn: boolean) => void | Promise<void>
}

/** A switch for any kind of row. A tap anywhere on that row toggles it. */
export const Switch = ({ label, isOn, onChange }: SwitchProps) => (
  <TapButton role="switch" aria-label={label} aria-checked={isOn} className={styles.switch} onTap={() => onChange(!isOn)} />
)

/** A row of a card with a switch. */
export const SwitchRow = ({ title, ...rest }: Omit<SwitchProps, 'label'> & { title: string }) => (
  <CardRow title={title} subWidget={<Switch label={title} {...rest} />} />
)

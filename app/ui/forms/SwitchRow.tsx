import { TapButton } from '../buttons/TapButton'
import { CardRow } from './RowCard'
import styles from './SwitchRow.module.css'

interface SwitchProps {
  label: string
  isOn: boolean
  /** The switch is busy until the promise that this gives has ended. */
  onChange: (isOn: boolean) => void | Promise<void>
}

/** The switch alone, which a tap anywhere on its row reaches. */
export const Switch = ({ label, isOn, onChange }: SwitchProps) => (
  <TapButton role="switch" aria-label={label} aria-checked={isOn} className={styles.switch} onTap={() => onChange(!isOn)} />
)

/** A row of a card with a switch. */
export const SwitchRow = ({ title, ...rest }: Omit<SwitchProps, 'label'> & { title: string }) => (
  <CardRow title={title} subWidget={<Switch label={title} {...rest} />} />
)

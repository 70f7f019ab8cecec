import { TapButton } from '../buttons/TapButton'
import styles from './buildSwitchRow.module.css'
import { buildCardRow } from './RowCard'

/** A row of a card with a switch, which is busy until the promise that `onChange` gives has ended. */
export const buildSwitchRow = (title: string, isOn: boolean, onChange: (isOn: boolean) => void | Promise<void>) =>
  buildCardRow(title, {
    subWidget: <TapButton role="switch" aria-label={title} aria-checked={isOn} className={styles.switch} onTap={() => onChange(!isOn)} />,
  })

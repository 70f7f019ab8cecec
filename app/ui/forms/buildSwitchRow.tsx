import { TapButton } from '../buttons/TapButton'
import styles from './buildSwitchRow.module.css'
import { buildCardRow } from './RowCard'

type Change = (isOn: boolean) => void | Promise<void>

/** A row of a card with a switch, which is busy until the promise that `onChange` gives has ended. */
export const buildSwitchRow = (title: string, isOn: boolean, onChange: Change) =>
  buildCardRow(title, { subWidget: buildSwitch(title, isOn, onChange) })

/** The switch alone, which a tap anywhere on its row reaches. */
export const buildSwitch = (title: string, isOn: boolean, onChange: Change) => (
  <TapButton role="switch" aria-label={title} aria-checked={isOn} className={styles.switch} onTap={() => onChange(!isOn)} />
)

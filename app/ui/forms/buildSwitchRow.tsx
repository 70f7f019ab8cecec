import { Switch } from 'antd-mobile'
import styles from './buildSwitchRow.module.css'
import { buildCardRow } from './RowCard'

/** A row of a card with a switch, which is busy until the promise that `onChange` gives has ended. */
export const buildSwitchRow = (title: string, isOn: boolean, onChange: (isOn: boolean) => void | Promise<void>) =>
  buildCardRow(title, { subWidget: <Switch aria-label={title} checked={isOn} onChange={onChange} className={styles.switch} /> })

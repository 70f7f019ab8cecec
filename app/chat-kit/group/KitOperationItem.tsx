import { CheckBox } from '../../ui/fields/CheckBox'
import { SwitchRow } from '../../ui/forms/SwitchRow'
import { isWide } from '../core/wideLayout'
import styles from './KitOperationItem.module.css'

interface KitOperationItemProps {
  operationName: string
  /** A smaller text below the name. */
  operationDescription?: string
  switchValue: boolean
  onSwitchChange: (isOn: boolean) => Promise<unknown>
}

/** A setting with a switch, or with a checkbox in the wide layout. */
export function KitOperationItem({ operationName, operationDescription, switchValue, onSwitchChange }: KitOperationItemProps) {
  const description = operationDescription && <p className={styles.description}>{operationDescription}</p>
  if (isWide)
    return (
      <div className={styles.wide}>
        <CheckBox checked={switchValue} onChange={onSwitchChange}>
          {operationName}
        </CheckBox>
        {description}
      </div>
    )
  return (
    <>
      <SwitchRow title={operationName} isOn={switchValue} onChange={async (isOn) => void (await onSwitchChange(isOn))} />
      {description}
    </>
  )
}

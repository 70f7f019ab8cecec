import { LockableFields } from '../../../../core/pages/LockableFields'
import type { WarzoneMonthDataRows } from '../../../../records/warZone'
import { DialogButtons } from '../../../../ui/dialogs/DialogButtons'
import { showDialog } from '../../../../ui/dialogs/showDialog'
import type { TextValue } from '../../../../ui/fields/bind'
import { buildTextField } from '../../../../ui/forms/buildTextField'
import { ClosableHeader } from '../../../../ui/overlays/ClosableHeader'
import styles from './showConfigurationTaskDialog.module.css'

interface TargetFields {
  sales: TextValue
  taskYears: TextValue
}

/** Edits the targets of a department. Closes, and resolves to true, once `save` has resolved to true. */
export async function showConfigurationTaskDialog(
  row: WarzoneMonthDataRows | null,
  { sales, taskYears }: TargetFields,
  save: () => unknown,
): Promise<boolean> {
  const { closed } = showDialog<boolean>(
    (close) => (
      <>
        <ClosableHeader title="配置任务" onClose={() => close(false)} />
        <LockableFields className={styles.content}>
          {buildConfigItem('战区', row?.warzoneName)}
          {buildConfigItem('副总裁', row?.warzoneStaffName)}
          {buildConfigItem('部门', row?.agentName)}
          {buildConfigItem('负责人', row?.principalName)}
          {buildNumberField('任务年数', taskYears)}
          {buildNumberField('销售额', sales)}
        </LockableFields>
        <DialogButtons round buttons={[{ text: '确定', onTap: async () => (await save()) === true && close(true), primary: true }]} />
      </>
    ),
    { label: '配置任务' },
  )
  return (await closed) === true
}

/** A fact in one line. A long value is cut off. */
function buildConfigItem(label: string, value: string | null | undefined) {
  return (
    <div className={styles.fact}>
      <span>{label}</span>
      {value}
    </div>
  )
}

function buildNumberField(label: string, text: TextValue) {
  return (
    <div className={styles.number}>
      {label}
      {buildTextField('请输入', { ...text, keyboardType: 'number', height: 38, fontSize: 14, 'aria-label': label })}
    </div>
  )
}

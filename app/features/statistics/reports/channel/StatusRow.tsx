import { observer } from 'mobx-react-lite'
import { OptionRow } from '../frame/filterRows'

export interface PickerStatus {
  label: string
  status: number
}

const normalStatus = { label: '正常', status: 1 }
export const dealerStatuses: PickerStatus[] = [normalStatus, { label: '解约', status: 0 }]
export const staffStatuses: PickerStatus[] = [normalStatus, { label: '无效', status: 0 }]

interface StatusRowProps {
  filter: { status: PickerStatus | null }
  options: PickerStatus[]
}

export const StatusRow = observer(function StatusRow({ filter, options }: StatusRowProps) {
  return (
    <OptionRow
      label="选择状态"
      options={() => options}
      chosen={filter.status}
      nameOf={({ label }) => label}
      onChoose={(status) => (filter.status = status)}
    />
  )
})

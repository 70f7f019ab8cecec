import { observer } from 'mobx-react-lite'
import { useMemo } from 'react'
import { SheetHeader } from '../../../../ui/sheets/SheetHeader'
import { showSheet } from '../../../../ui/sheets/showSheet'
import { Wheel } from '../../../../ui/wheel/Wheel'
import { RegionChoice } from './RegionChoice'
import type { AdministrativeArea, ShopRegion } from './regions'
import styles from './showRegionPicker.module.css'

const columnNames = ['省份', '城市', '区县']

/** Lets the user choose a district, beginning at `areaCode`. Resolves to undefined if the user cancels. */
export function showRegionPicker(areaCode?: string): Promise<ShopRegion | undefined> {
  const choice = new RegionChoice(areaCode)
  return showSheet<ShopRegion>(
    (close) => (
      <>
        <SheetHeader
          title="选择地区"
          cancel={{ text: '取消', onTap: () => close() }}
          sure={{ text: '确定', onTap: () => close(choice.region) }}
        />
        <RegionWheels choice={choice} />
      </>
    ),
    { label: '选择地区' },
  ).closed
}

const RegionWheels = observer(function RegionWheels({ choice }: { choice: RegionChoice }) {
  return (
    <div className={styles.wheels}>
      {choice.columns.map((areas, level) => (
        <AreaWheel
          key={columnNames[level]}
          label={columnNames[level]!}
          areas={areas}
          index={choice.selectedIndexes[level]!}
          onChange={(index) => choice.select(level, index)}
        />
      ))}
    </div>
  )
})

interface AreaWheelProps {
  label: string
  areas: AdministrativeArea[]
  index: number
  onChange: (index: number) => void
}

function AreaWheel({ label, areas, index, onChange }: AreaWheelProps) {
  const names = useMemo(() => areas.map(({ name }) => name), [areas])
  return <Wheel label={label} options={names} index={index} onChange={onChange} />
}

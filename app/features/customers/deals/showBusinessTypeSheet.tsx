import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import FoldedIcon from '~icons/ph/caret-down'
import ExpandedIcon from '~icons/ph/caret-up'
import { CheckBox } from '../../../ui/fields/CheckBox'
import { SheetHeader } from '../../../ui/sheets/SheetHeader'
import { showSheet } from '../../../ui/sheets/showSheet'
import type { BusinessTypes } from './BusinessTypes'
import type { DealOptions } from './DealOptions'
import styles from './showBusinessTypeSheet.module.css'

/** Lets the user select divisions and product lines independently of each other. Only "确定" returns the selection. */
export function showBusinessTypeSheet(chosen: BusinessTypes | null, options: DealOptions) {
  const { businessDivisionTypes = [], productLineTypes = [] } = chosen ?? {}
  const sheet = (close: (chosen: BusinessTypes) => void) => (
    <Divisions options={options} start={{ businessDivisionTypes, productLineTypes }} onSure={close} />
  )
  return options.divisions.choose(() => showSheet<BusinessTypes>(sheet, { label: '业务类型' }).closed)
}

interface DivisionsProps {
  options: DealOptions
  start: BusinessTypes
  onSure: (chosen: BusinessTypes) => void
}

const Divisions = observer(function Divisions({ options, start, onSure }: DivisionsProps) {
  const [chosen] = useState(() =>
    observable({ businessDivisionTypes: [...start.businessDivisionTypes], productLineTypes: [...start.productLineTypes] }),
  )
  const buildCheckBox = (kind: keyof BusinessTypes, { dictValue, dictLabel }: { dictValue: number | null; dictLabel: string | null }) => {
    const id = String(dictValue ?? '')
    return (
      <CheckBox
        key={id}
        checked={chosen[kind].includes(id)}
        onChange={(isOn) => (chosen[kind] = isOn ? [...chosen[kind], id] : chosen[kind].filter((chosenId) => chosenId !== id))}
      >
        {dictLabel}
      </CheckBox>
    )
  }
  return (
    <>
      <SheetHeader title="业务类型" sure={{ text: '确定', onTap: () => onSure({ ...chosen }) }} />
      <div className={styles.divisions}>
        {options.businessDivisions.map((division) => (
          <section key={division.dictValue}>
            <div className={styles.division}>
              {buildCheckBox('businessDivisionTypes', division)}
              <button type="button" aria-expanded={division.expanded} onClick={() => (division.expanded = !division.expanded)}>
                {division.expanded ? '收起' : '展开'}
                {division.expanded ? <ExpandedIcon /> : <FoldedIcon />}
              </button>
            </div>
            {division.expanded && Boolean(division.children?.length) && (
              <div className={styles.lines}>{division.children!.map((productLine) => buildCheckBox('productLineTypes', productLine))}</div>
            )}
          </section>
        ))}
      </div>
    </>
  )
})

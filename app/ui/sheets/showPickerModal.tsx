import { PickerView } from 'antd-mobile'
import { useState } from 'react'
import styles from './PickerModal.module.css'
import { SheetHeader } from './SheetHeader'
import { showSheet } from './showSheet'

/** By kind of list: the field that names an item. */
const labels = {
  common: 'categoryName',
  vipGoods: 'info',
  salesperson: 'nickName',
  company: 'nickname',
  contractGroup: 'value',
  intendedCustomers: 'name',
  productLine: 'dictLabel',
} as const
export type SelectPickerType = keyof typeof labels
type Labelled<Type extends SelectPickerType> = { [Label in (typeof labels)[Type]]?: string | null }

interface PickerOptions<Type extends SelectPickerType> {
  selectPickerType?: Type
  title?: string
}

/**
 * Lets the user turn a wheel to one of the items: `await showPickerModal(levels, { selectPickerType: 'intendedCustomers' })`.
 * Answers the item, or nothing when the user leaves or there is none.
 */
export function showPickerModal<Item extends Labelled<Type>, Type extends SelectPickerType = 'common'>(
  items: readonly Item[],
  { selectPickerType = 'common' as Type, title = '请选择类型' }: PickerOptions<Type> = {},
): Promise<Item | undefined> {
  const names = items.map((item) => item[labels[selectPickerType]] ?? '')
  return showSheet<Item>(
    (close) => <Wheel title={title} names={names} onCancel={() => close()} onSure={(index) => close(items[index])} />,
    { label: title },
  ).closed
}

interface WheelProps {
  title: string
  names: string[]
  onCancel: () => void
  onSure: (index: number) => void
}

function Wheel({ title, names, onCancel, onSure }: WheelProps) {
  const [index, setIndex] = useState(0)
  const [columns] = useState(() => [names.map((label, place) => ({ label, value: String(place) }))])
  return (
    <>
      <SheetHeader title={title} cancel={{ text: '取消', onTap: onCancel }} sure={{ text: '确认', onTap: () => onSure(index) }} />
      <PickerView className={styles.wheel} columns={columns} onChange={([chosen]) => setIndex(Number(chosen))} mouseWheel />
    </>
  )
}

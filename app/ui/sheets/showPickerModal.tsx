import { observable } from 'mobx'
import { Wheel } from '../wheel/Wheel'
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
type SelectPickerType = keyof typeof labels
type Labelled<Type extends SelectPickerType> = { [Label in (typeof labels)[Type]]?: string | null }

interface PickerOptions<Type extends SelectPickerType> {
  selectPickerType?: Type
  title?: string
  /** Where the wheel stands at first. */
  index?: number
}

/**
 * Lets the user turn a wheel to one of the items: `await showPickerModal(levels, { selectPickerType: 'intendedCustomers' })`.
 * Answers the item, or nothing when the user leaves or there is none.
 */
export function showPickerModal<Item extends Labelled<Type>, Type extends SelectPickerType = 'common'>(
  items: readonly Item[],
  { selectPickerType = 'common' as Type, title = '请选择类型', index = 0 }: PickerOptions<Type> = {},
): Promise<Item | undefined> {
  const names = items.map((item) => item[labels[selectPickerType]] ?? '')
  const chosen = observable({ index: Math.max(0, index) })
  return showSheet<Item>(
    (close) => (
      <>
        <SheetHeader
          title={title}
          cancel={{ text: '取消', onTap: () => close() }}
          sure={{ text: '确认', onTap: () => close(items[chosen.index]) }}
        />
        <Wheel
          label={title}
          options={names}
          index={chosen.index}
          onChange={(index) => {
            chosen.index = index
          }}
        />
      </>
    ),
    { label: title },
  ).closed
}

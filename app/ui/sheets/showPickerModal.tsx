import { observable } from 'mobx'
import { Wheel } from '../wheel/Wheel'
import { SheetHeader } from './SheetHeader'
import { showSheet } from './showSheet'

/** The field that contains the name of an item, by `selectPickerType`. */
const labels = {
  common: 'categoryName',
  vipGoods: 'info',
  salesperson: 'nickName',
  company: 'nickname',
  contractGroup: 'value',
  intendedCustomers: 'name',
  productLine: 'dictLabel',
} as const
type Labels = typeof labels

interface PickerOptions<Type extends keyof Labels, Label extends string> {
  selectPickerType?: Type
  /** The field that contains the name of an item. Default: that of `selectPickerType`, or "categoryName". */
  label?: Label
  title?: string
  /** The initially selected item. */
  index?: number
}

/**
 * Lets the user choose an item with a wheel: `await showPickerModal(levels, { label: 'name' })`. Resolves to undefined if the
 * user leaves, or if there are no items.
 */
export function showPickerModal<
  Item extends { [Name in Label]?: string | null },
  Type extends keyof Labels = 'common',
  Label extends string = Labels[Type],
>(
  items: readonly Item[],
  {
    selectPickerType = 'common' as Type,
    label = labels[selectPickerType] as string as Label,
    title = '请选择类型',
    index = 0,
  }: PickerOptions<Type, Label> = {},
): Promise<Item | undefined> {
  const names = items.map((item) => item[label] ?? '')
  const selection = observable({ index: Math.max(0, index) })
  return showSheet<Item>(
    (close) => (
      <>
        <SheetHeader
          title={title}
          cancel={{ text: '取消', onTap: () => close() }}
          sure={{ text: '确认', onTap: () => close(items[selection.index]) }}
        />
        <Wheel
          label={title}
          options={names}
          index={selection.index}
          onChange={(newIndex) => {
            selection.index = newIndex
          }}
        />
      </>
    ),
    { label: title },
  ).closed
}

import { observer } from 'mobx-react-lite'
import ArrowIcon from '~icons/ph/caret-down-fill'
import { type CollaboratingCentreController, orderSortOptions } from './CollaboratingCentreController'
import styles from './OrderFilterBar.module.css'

export const OrderFilterBar = observer(function OrderFilterBar({ controller }: { controller: CollaboratingCentreController }) {
  const { region, selectedType, sort, openFilter, toggleFilter, chooseRegion } = controller
  const regionName = region ? `${region.province.areaName ?? ''}${region.city.areaName ?? ''}` : '全国'
  const buildFilter = (text: string | null | undefined, onTap: () => unknown, isOpen?: boolean) => (
    <button type="button" className={styles.filter} aria-expanded={isOpen} onClick={onTap}>
      <span>{text}</span>
      <ArrowIcon />
    </button>
  )
  return (
    <div className={styles.bar}>
      {buildFilter(regionName, chooseRegion)}
      {buildFilter(selectedType.name, () => toggleFilter('type'), openFilter === 'type')}
      {buildFilter(orderSortOptions.find((option) => option.sort === sort)?.name, () => toggleFilter('sort'), openFilter === 'sort')}
    </div>
  )
})

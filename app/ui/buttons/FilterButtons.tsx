import { CustomButton } from './CustomButton'
import styles from './FilterButtons.module.css'

export interface SearchableList {
  search: () => Promise<unknown>
  reset: () => Promise<unknown>
}

interface FilterButtonsProps {
  list: SearchableList
  sure?: string
  onLeave: () => void
}

const height = 46

/** The buttons "重置" and "确定" at the end of a filter. Both close the filter and reload the list. */
export function FilterButtons({ list, sure = '确定', onLeave }: FilterButtonsProps) {
  const leaveAnd = (action: () => Promise<unknown>) => () => {
    onLeave()
    void action()
  }
  return (
    <div className={styles.buttons}>
      <CustomButton text="重置" kind="outline" style={{ flex: 'none', width: 130, height }} onTap={leaveAnd(list.reset)} />
      <CustomButton text={sure} style={{ height }} onTap={leaveAnd(list.search)} />
    </div>
  )
}

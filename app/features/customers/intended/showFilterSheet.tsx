import { observer } from 'mobx-react-lite'
import { FilterButtons } from '../../../ui/buttons/FilterButtons'
import { FormRows } from '../../../ui/forms/FormRows'
import { showSheet } from '../../../ui/sheets/showSheet'
import { TabPages } from '../../../ui/tabs/TabPages'
import type { IntendedCustomersController } from './IntendedCustomersController'
import { SortChoices } from './SortChoices'
import styles from './showFilterSheet.module.css'

/** Sorts and filters the customers. The choices are kept even if the user closes the sheet without "确定". */
export function showFilterSheet(controller: IntendedCustomersController) {
  showSheet((close) => <FilterSheet controller={controller} onLeave={close} />, {
    height: 'calc(100% - 88px - var(--status-bar))',
    label: '筛选',
  })
}

interface FilterSheetProps {
  controller: IntendedCustomersController
  onLeave: () => void
}

const FilterSheet = observer(function FilterSheet({ controller, onLeave }: FilterSheetProps) {
  const { customers, filter, filterTab } = controller
  const sort = () => {
    onLeave()
    void customers.search()
  }
  return (
    <>
      <div className={styles.pages}>
        <TabPages
          className={styles.tabs}
          tabs={['排序', '高级筛选']}
          index={filterTab}
          onChange={(tab) => (controller.filterTab = tab)}
          page={(tab) =>
            tab === 0 ? (
              <SortChoices filter={filter.values} onChosen={sort} />
            ) : (
              <div className={styles.filter}>
                <FormRows form={filter} />
              </div>
            )
          }
        />
      </div>
      {filterTab === 0 ? (
        <button type="button" className={styles.cancel} onClick={onLeave}>
          取消
        </button>
      ) : (
        <FilterButtons list={customers} onLeave={onLeave} />
      )}
    </>
  )
})

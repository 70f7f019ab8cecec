import { observer } from 'mobx-react-lite'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { showSheet } from '../../../ui/sheets/showSheet'
import { TabPages } from '../../../ui/tabs/TabPages'
import { CustomerFilterForm } from './CustomerFilterForm'
import type { IntendedCustomersController } from './IntendedCustomersController'
import { SortChoices } from './SortChoices'
import styles from './showFilterSheet.module.css'

/** Sorts and filters the customers. What is chosen stays, also when the user leaves without "确定". */
export function showFilterSheet(controller: IntendedCustomersController) {
  const sheet = showSheet((close) => <FilterSheet controller={controller} onLeave={close} />, {
    height: 'calc(100% - 88px - var(--status-bar))',
    label: '筛选',
  })
  return sheet.closed
}

interface FilterSheetProps {
  controller: IntendedCustomersController
  onLeave: () => void
}

const FilterSheet = observer(function FilterSheet({ controller, onLeave }: FilterSheetProps) {
  const { filter } = controller
  const leaveAnd = (search: () => Promise<void>) => () => {
    onLeave()
    void search()
  }
  return (
    <>
      <div className={styles.pages}>
        <TabPages
          className={styles.tabs}
          tabs={['排序', '高级筛选']}
          index={controller.filterTab}
          onChange={(tab) => (controller.filterTab = tab)}
          page={(tab) =>
            tab === 0 ? (
              <SortChoices filter={filter} onChosen={leaveAnd(controller.search)} />
            ) : (
              <CustomerFilterForm filter={filter} onChooseLevel={controller.chooseLevel} />
            )
          }
        />
      </div>
      {controller.filterTab === 0 ? (
        <button type="button" className={styles.cancel} onClick={onLeave}>
          取消
        </button>
      ) : (
        <div className={styles.buttons}>
          <CustomButton text="重置" kind="outline" style={{ flex: 'none', width: 130, height: 46 }} onTap={leaveAnd(controller.reset)} />
          <CustomButton text="确定" style={{ height: 46 }} onTap={leaveAnd(controller.search)} />
        </div>
      )}
    </>
  )
})

/*
 * Lets the user search for a customer and choose one from a list. The controller holds the
 * keyword, the list and the actions; the page just draws them and passes input back. Typing
 * changes the keyword, and the search itself waits for `onSearch`. Tapping a row hands its whole
 * record to `choose`.
 */
import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/BasePage'
import { useController } from '../../../core/NavigatorView'
import type { IntendedCustomersRecords } from '../../../records/customers'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { SearchBar } from '../../../ui/SearchBar'
import { SelectExternalCustomersController } from './SelectExternalCustomersController'
import styles from './SelectExternalCustomersPage.module.css'

/**
 * `observer` redraws the page when the keyword changes, which the search bar needs because its
 * value comes from the controller.
 */
export const SelectExternalCustomersPage = observer(function SelectExternalCustomersPage() {
  const controller = useController(SelectExternalCustomersController)
  return (
    <BasePage title="选择外访客户">
      <div className={styles.page}>
        <SearchBar
          hint="搜索客户名称"
          value={controller.keyword}
          onChange={(text) => (controller.keyword = text)}
          onSearch={() => void controller.search()}
        />
        <RefreshableList
          list={controller.customers}
          rowKey={({ id }) => id ?? ''}
          row={(customer) => <Customer customer={customer} onChoose={controller.choose} />}
          divided
        />
      </div>
    </BasePage>
  )
})

interface CustomerProps {
  customer: IntendedCustomersRecords
  /**
   * Called as a plain function, without the controller as `this`, so whatever is passed has to
   * work detached from its object.
   */
  onChoose: (customer: IntendedCustomersRecords) => void
}

/**
 * The level is left out if the record has none, while the other facts keep their captions even
 * without a value.
 */
function Customer({ customer, onChoose }: CustomerProps) {
  const { name, userType, mobile, intentionLevel } = customer
  return (
    <button type="button" className={styles.row} onClick={() => onChoose(customer)}>
      <span className={styles.facts}>
        <strong>{name}</strong>
        <span>用户类型：{userType}</span>
        <span>手机号：{mobile}</span>
      </span>
      {intentionLevel && <span className={styles.level}>{intentionLevel}</span>}
    </button>
  )
}

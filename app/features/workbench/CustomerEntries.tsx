import type { ComponentType } from 'react'
import CustomersIcon from '~icons/ph/address-book-duotone'
import DealsIcon from '~icons/ph/handshake-duotone'
import NewVisitIcon from '~icons/ph/map-pin-plus-duotone'
import VisitsIcon from '~icons/ph/path-duotone'
import NewCustomerIcon from '~icons/ph/user-circle-plus-duotone'
import { pushNamed } from '../../core/navigator'
import styles from './CustomerEntries.module.css'

/** A salesperson's daily ways, open to everyone. */
export function CustomerEntries() {
  return (
    <nav className={styles.block}>
      <div className={styles.first}>
        <Entry Icon={NewCustomerIcon} label="建意向" route="/createIntent" />
        <Entry Icon={NewVisitIcon} label="建外访" route="/selectExternalCustomers" />
      </div>
      <div className={styles.second}>
        <Entry Icon={CustomersIcon} label="意向客户" route="/intendedCustomers" />
        <Entry Icon={VisitsIcon} label="外访任务" route="/externalTask" />
        <Entry Icon={DealsIcon} label="客户管理" route="/dealList" />
      </div>
    </nav>
  )
}

function Entry({ Icon, label, route }: { Icon: ComponentType; label: string; route: string }) {
  return (
    <button type="button" className={styles.entry} onClick={() => void pushNamed(route)}>
      <Icon />
      {label}
    </button>
  )
}

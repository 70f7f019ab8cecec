import type { ComponentType } from 'react'
import CustomersIcon from '~icons/ph/address-book-duotone'
import DealsIcon from '~icons/ph/handshake-duotone'
import NewVisitIcon from '~icons/ph/map-pin-plus-duotone'
import VisitsIcon from '~icons/ph/path-duotone'
import NewCustomerIcon from '~icons/ph/user-circle-plus-duotone'
import { type PageName, pushNamed } from '../../core/pages/navigator'
import styles from './CustomerEntries.module.css'

/** Links for a salesperson's daily work. They need no permission. */
export function CustomerEntries({ onReturn }: { onReturn: () => void }) {
  const openPage = async (route: PageName) => {
    await pushNamed(route)
    onReturn()
  }
  const buildEntry = (Icon: ComponentType, label: string, route: PageName) => (
    <button type="button" className={styles.entry} onClick={() => void openPage(route)}>
      <Icon />
      {label}
    </button>
  )
  return (
    <nav className={styles.block}>
      <div className={styles.first}>
        {buildEntry(NewCustomerIcon, '建意向', '/createIntent')}
        {buildEntry(NewVisitIcon, '建外访', '/selectExternalCustomers')}
      </div>
      <div className={styles.second}>
        {buildEntry(CustomersIcon, '意向客户', '/intendedCustomers')}
        {buildEntry(VisitsIcon, '外访任务', '/externalTask')}
        {buildEntry(DealsIcon, '客户管理', '/dealList')}
      </div>
    </nav>
  )
}

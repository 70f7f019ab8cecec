import { observer } from 'mobx-react-lite'
import { findVisiblePermission, openPermissionPage } from '../permittedPages'
import { Banner } from './Banner'

const defaultTitle = 'IT解决方案'

/** A banner for users with the permission `acceptOrders`. It opens the web page whose address the permission contains. */
export const AcceptOrdersBanner = observer(function AcceptOrdersBanner() {
  const permission = findVisiblePermission('acceptOrders')
  if (!permission) return null
  const openPage = () => openPermissionPage(permission, defaultTitle)
  return <Banner name={permission.name ?? defaultTitle} file="static/it_accept_orders_banner.png" onTap={openPage} />
})

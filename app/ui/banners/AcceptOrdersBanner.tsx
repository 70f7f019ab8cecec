import { observer } from 'mobx-react-lite'
import { openPermitted, visiblePermission } from '../permittedPages'
import { Banner } from './Banner'

const defaultTitle = 'IT解决方案'

/** Opens the partner's page, whose address comes with the permission. */
export const AcceptOrdersBanner = observer(function AcceptOrdersBanner() {
  const permission = visiblePermission('acceptOrders')
  if (!permission) return null
  const open = () => openPermitted(permission, defaultTitle)
  return <Banner name={permission.name ?? defaultTitle} file="static/it_accept_orders_banner.png" onTap={open} />
})

import { observer } from 'mobx-react-lite'
import { publicFile } from '../../services/files/fileHosts'
import { QLYNetworkImage } from '../../ui/images/QLYNetworkImage'
import styles from './AcceptOrdersBanner.module.css'
import { openPermitted, permissionOf } from './entries'

const defaultTitle = 'IT解决方案'

/** Leads to the partner's page that came with the permission. */
export const AcceptOrdersBanner = observer(function AcceptOrdersBanner() {
  const permission = permissionOf('acceptOrders')
  if (!permission) return null
  return (
    <button type="button" className={styles.banner} onClick={() => openPermitted(permission, defaultTitle)}>
      <QLYNetworkImage url={publicFile('static/it_accept_orders_banner.png')} width="100%" alt={permission.name ?? defaultTitle} />
    </button>
  )
})

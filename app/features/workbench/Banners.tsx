import { observer } from 'mobx-react-lite'
import { pushNamed } from '../../core/navigator'
import { StorageManager } from '../../core/StorageManager'
import { publicFile } from '../../services/files/fileHosts'
import { QLYNetworkImage } from '../../ui/images/QLYNetworkImage'
import styles from './Banners.module.css'

export const DigitalHuman = observer(function DigitalHuman() {
  if (!StorageManager.permissionKeys?.includes('human')) return null
  return <Banner name="数字人" file="static/lawyer_human_banner.png" onTap={() => void pushNamed('/digitalHumanIndex')} />
})

/** Leads to the partner's page that came with the permission. */
export const AcceptOrders = observer(function AcceptOrders() {
  const permission = StorageManager.permissionListEntity?.visibleList?.find(({ key }) => key === 'acceptOrders')
  if (!permission) return null
  const { url, name } = permission
  const title = name ?? 'IT解决方案'
  const open = () => void (url && pushNamed('/webView', { args: { url, title, thirdLink: true } }))
  return <Banner name={title} file="static/it_accept_orders_banner.png" onTap={open} />
})

function Banner({ name, file, onTap }: { name: string; file: string; onTap: () => void }) {
  return (
    <button type="button" className={styles.banner} onClick={onTap}>
      <QLYNetworkImage url={publicFile(file)} width="100%" alt={name} className={styles.picture} />
    </button>
  )
}

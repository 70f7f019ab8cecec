import { observer } from 'mobx-react-lite'
import { hasPermission } from '../../core/account/hasPermission'
import { pushNamed } from '../../core/pages/navigator'
import type { RemoteValue } from '../../core/remoteValues/RemoteValue'
import type { HomeHotGoodGoods } from '../../records/workbench'
import { QLYNetworkImage } from '../../ui/images/QLYNetworkImage'
import { CardHead } from './CardHead'
import styles from './HotGoods.module.css'

const maxShown = 3

/** A few popular goods. A tap anywhere opens the shop. While the goods load, an empty card reserves the space. */
export const HotGoods = observer(function HotGoods({ goods }: { goods: RemoteValue<HomeHotGoodGoods[]> }) {
  if (!hasPermission('mall') || !(goods.value?.length || goods.isPending)) return null
  return (
    <button type="button" className={styles.card} onClick={() => void pushNamed('/shopIndex')}>
      <CardHead title="商城" />
      <span className={styles.row}>
        {goods.value?.slice(0, maxShown).map(({ id, name, pic }) => (
          <span key={String(id)} className={styles.goods}>
            <QLYNetworkImage url={pic} width="100%" height={112} fit="contain" />
            <span className={styles.name}>{name}</span>
          </span>
        ))}
      </span>
    </button>
  )
})

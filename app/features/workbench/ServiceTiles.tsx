import { observer } from 'mobx-react-lite'
import type { ComponentType } from 'react'
import LawyersIcon from '~icons/ph/scales-duotone'
import LeadsIcon from '~icons/ph/share-network-duotone'
import { hasPermission } from '../../core/account/hasPermission'
import { type PageName, pushNamed } from '../../core/pages/navigator'
import styles from './ServiceTiles.module.css'

const services: { permission: string; title: string; line: string; Icon: ComponentType; route: PageName }[] = [
  { permission: 'client_clue', title: '客户线索', line: '分享推广 获取线索', Icon: LeadsIcon, route: '/promotionLeads' },
  { permission: 'lawyer_market', title: '律师协作', line: '精英律师 协作共赢', Icon: LawyersIcon, route: '/billIndex' },
]

export const ServiceTiles = observer(function ServiceTiles() {
  const visibleServices = services.filter(({ permission }) => hasPermission(permission))
  if (visibleServices.length === 0) return null
  return (
    <div className={styles.row}>
      {visibleServices.map(({ title, line, Icon, route }) => (
        <button key={route} type="button" className={styles.tile} onClick={() => void pushNamed(route)}>
          <Icon />
          <span>
            <strong>{title}</strong>
            {line}
          </span>
        </button>
      ))}
    </div>
  )
})

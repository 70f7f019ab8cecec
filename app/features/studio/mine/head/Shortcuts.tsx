import type { ComponentType } from 'react'
import PointsIcon from '~icons/ph/coins-duotone'
import ServiceIcon from '~icons/ph/headset-duotone'
import CodesIcon from '~icons/ph/identification-card-duotone'
import RecordsIcon from '~icons/ph/list-checks-duotone'
import ChangesIcon from '~icons/ph/receipt-duotone'
import RedeemIcon from '~icons/ph/ticket-duotone'
import { StorageManager } from '../../../../core/account/StorageManager'
import { type PageName, pushNamed } from '../../../../core/pages/navigator'
import { TapButton } from '../../../../ui/buttons/TapButton'
import type { DigitalHumanMineController } from '../DigitalHumanMineController'
import styles from './Shortcuts.module.css'
import { showCarmine } from './showCarmine'
import { showCustomerServiceWechatDialog } from './showCustomerServiceWechatDialog'

const createOpener = (route: PageName) => () => void pushNamed(route)
const showCustomerService = () => showCustomerServiceWechatDialog(StorageManager.commonConfigEntity?.humanCustomerQrcode)

export function Shortcuts({ controller }: { controller: DigitalHumanMineController }) {
  const shortcuts: [text: string, Icon: ComponentType, onTap: () => unknown][] = [
    ['我的点数', PointsIcon, createOpener('/myGoldCoin')],
    ['卡密兑换', RedeemIcon, () => showCarmine(controller)],
    ['我的卡密', CodesIcon, createOpener('/myCarmine')],
    ['服务记录', RecordsIcon, createOpener('/serviceDetail')],
    ['点数明细', ChangesIcon, createOpener('/goldCoinDetail')],
    ['专属客服', ServiceIcon, showCustomerService],
  ]
  return (
    <nav className={styles.shortcuts}>
      {shortcuts.map(([text, Icon, onTap]) => (
        <TapButton key={text} onTap={onTap}>
          <Icon />
          {text}
        </TapButton>
      ))}
    </nav>
  )
}

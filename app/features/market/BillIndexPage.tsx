import { observer } from 'mobx-react-lite'
import OrdersIcon from '~icons/ph/clipboard-text'
import OrdersFillIcon from '~icons/ph/clipboard-text-fill'
import CentreIcon from '~icons/ph/handshake'
import CentreFillIcon from '~icons/ph/handshake-fill'
import PersonIcon from '~icons/ph/user-circle'
import PersonFillIcon from '~icons/ph/user-circle-fill'
import { useController } from '../../core/pages/NavigatorView'
import { BottomTabs } from '../../ui/tabs/BottomTabs'
import { BillIndexController } from './BillIndexController'
import { CollaboratingCentrePage } from './centre/CollaboratingCentrePage'
import { ApplyForListPage } from './myOrders/ApplyForListPage'
import { BillMinePage } from './personal/BillMinePage'

const tabs = [
  { label: '协作中心', Icon: CentreIcon, SelectedIcon: CentreFillIcon, Page: CollaboratingCentrePage },
  { label: '我的订单', Icon: OrdersIcon, SelectedIcon: OrdersFillIcon, Page: ApplyForListPage },
  { label: '个人中心', Icon: PersonIcon, SelectedIcon: PersonFillIcon, Page: BillMinePage },
]

/** The marketplace where lawyers pass work on to each other. */
export const BillIndexPage = observer(function BillIndexPage() {
  const { currentIndex, select } = useController(BillIndexController)
  return <BottomTabs tabs={tabs} index={currentIndex} onChange={select} />
})

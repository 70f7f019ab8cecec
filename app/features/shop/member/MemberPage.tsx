import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import ArrowIcon from '~icons/ph/caret-right'
import FeedbackIcon from '~icons/ph/chat-centered-text-duotone'
import ServiceIcon from '~icons/ph/chat-circle-dots'
import DoneIcon from '~icons/ph/check-circle-duotone'
import ServiceToolIcon from '~icons/ph/headset-duotone'
import AllIcon from '~icons/ph/list-checks-duotone'
import AddressIcon from '~icons/ph/map-pin-duotone'
import PackageIcon from '~icons/ph/package-duotone'
import ShareIcon from '~icons/ph/share-network-duotone'
import StarIcon from '~icons/ph/star-duotone'
import CouponIcon from '~icons/ph/ticket-duotone'
import TruckIcon from '~icons/ph/truck-duotone'
import WalletIcon from '~icons/ph/wallet-duotone'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { pushNamed } from '../../../core/pages/navigator'
import { UnreadBadge } from '../../../ui/Badge'
import { TapButton } from '../../../ui/buttons/TapButton'
import { TitleButton } from '../../../ui/buttons/TitleButton'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { PullRefreshWidget } from '../../../ui/lists/PullRefreshWidget'
import { MallRoutes } from '../shared/MallRoutes'
import { MemberController } from './MemberController'
import styles from './MemberPage.module.css'

/** The shop's tab "我的": links to the user's orders, addresses, favourites and coupons. */
export const MemberPage = observer(function MemberPage() {
  const { user: source, service, openOrders, openService } = useController(MemberController)
  const user = source.value
  return (
    <BasePage title="我的" right={<TitleButton label="联系客服" icon={<ServiceIcon />} onTap={() => void service.chat()} />}>
      <PullRefreshWidget onRefresh={source.load}>
        <header className={styles.head}>
          <QLYNetworkImage url={user?.avatar} width={60} height={60} shape="circle" isHeadImg className={styles.avatar} />
          <span className={styles.names}>
            <strong>{user?.nickName}</strong>
            <span>NO.{user?.accountNo?.toString()}</span>
          </span>
        </header>
        <section className={styles.card}>
          <TapButton className={styles.title} onTap={() => openOrders(0)}>
            我的订单
            <ArrowIcon />
          </TapButton>
          <div className={styles.orders}>
            <Entry text="待付款" icon={<WalletIcon />} count={user?.unPayOrderCount} onTap={() => openOrders(1)} />
            <Entry text="待发货" icon={<PackageIcon />} count={user?.unSendOrderCount} onTap={() => openOrders(2)} />
            <Entry text="已发货" icon={<TruckIcon />} count={user?.shippedOrderCount} onTap={() => openOrders(3)} />
            <Entry text="已完成" icon={<DoneIcon />} onTap={() => openOrders(4)} />
            <Entry text="全部订单" icon={<AllIcon />} onTap={() => openOrders(0)} />
          </div>
        </section>
        <section className={`${styles.card} ${styles.tools}`}>
          <Entry text="收货地址" icon={<AddressIcon />} onTap={() => void MallRoutes.pushTo('/shippingAddress')} />
          <Entry text="我的收藏" icon={<StarIcon />} onTap={() => void MallRoutes.pushTo('/myLike')} />
          <Entry text="我的优惠券" icon={<CouponIcon />} onTap={() => void MallRoutes.pushTo('/myCoupon')} />
          <Entry text="客服" icon={<ServiceToolIcon />} onTap={openService} />
          <Entry text="意见反馈" icon={<FeedbackIcon />} onTap={() => void pushNamed('/complaints')} />
          <Entry text="分享APP" icon={<ShareIcon />} onTap={() => void pushNamed('/appShare', { args: true })} />
        </section>
      </PullRefreshWidget>
    </BasePage>
  )
})

interface EntryProps {
  text: string
  icon: ReactNode
  count?: number | null
  onTap: () => unknown
}

const Entry = ({ text, icon, count, onTap }: EntryProps) => (
  <TapButton className={styles.entry} onTap={onTap}>
    <span className={styles.icon}>
      {icon}
      <UnreadBadge count={count ?? 0} className={styles.count} />
    </span>
    {text}
  </TapButton>
)

import DoneIcon from '~icons/ph/check-circle-fill'
import { BasePage } from '../../../core/pages/BasePage'
import { useRoute } from '../../../core/pages/NavigatorView'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import type { OrderDetailArguments } from '../shared/arguments'
import { MallRoutes, shopTabs } from '../shared/MallRoutes'
import styles from './PaySuccessPage.module.css'

/** The page is opened with the number of the order that has been paid. */
export function PaySuccessPage() {
  const orderSn = useRoute().args as string
  const openOrder = () => MallRoutes.pushTo('/shopOrderDetail', { orderSn } satisfies OrderDetailArguments)
  return (
    <BasePage title="支付成功" background="var(--surface)">
      <div className={styles.result}>
        <DoneIcon />
        <strong>支付成功</strong>
        <p>本次交易支付成功</p>
        <div className={styles.ways}>
          <CustomButton text="回到首页" onTap={() => MallRoutes.restart(shopTabs.home)} />
          <CustomButton text="查看订单" kind="outline" onTap={openOrder} />
        </div>
        <p>订单号：{orderSn}</p>
      </div>
    </BasePage>
  )
}

import { observer } from 'mobx-react-lite'
import ServiceIcon from '~icons/ph/headset'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { SideButton } from '../../../ui/buttons/SideButton'
import { DataPlaceholder } from '../../../ui/lists/DataPlaceholder'
import { OrderButtons } from './OrderButtons'
import { OrderDetailController } from './OrderDetailController'
import { ShopOrderFacts } from './ShopOrderFacts'

/** All about one order of the shop. */
export const OrderDetailPage = observer(function OrderDetailPage() {
  const controller = useController(OrderDetailController)
  const { order: source, actions, service } = controller
  const order = source.value
  const bottom = order && (
    <>
      <SideButton text="客服" icon={<ServiceIcon />} onTap={service.chat} />
      <OrderButtons order={order} actions={actions} />
    </>
  )
  return (
    <BasePage title="订单详情" bottom={bottom}>
      {order ? <ShopOrderFacts order={order} controller={controller} /> : <DataPlaceholder source={source} />}
    </BasePage>
  )
})

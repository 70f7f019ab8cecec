import { observer } from 'mobx-react-lite'
import ArrowIcon from '~icons/ph/caret-right'
import PlaceIcon from '~icons/ph/map-pin-fill'
import { fenToYuan } from '../../../core/helpers/money'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import type { CreateShopOrderEntity, ShippingAddressModel } from '../../../records/shop'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { TapButton } from '../../../ui/buttons/TapButton'
import { FormRows } from '../../../ui/forms/FormRows'
import { CardRow, FieldCard, RowCard, RowCards } from '../../../ui/forms/RowCard'
import { Price } from '../../../ui/Price'
import { Freight } from '../shared/Freight'
import { GoodsLine } from '../shared/GoodsLine'
import { ConfirmOrderController } from './ConfirmOrderController'
import styles from './ConfirmOrderPage.module.css'

export const ConfirmOrderPage = observer(function ConfirmOrderPage() {
  const { goods, addresses, address, price, hasCoupons, isPricing, form, chooseAddress, chooseCoupon, placeOrder } =
    useController(ConfirmOrderController)
  return (
    <BasePage
      title="确认订单"
      bottom={
        <div className={styles.bottom}>
          <span className={styles.due}>
            应付款
            <Price fen={price.realPrice} />
          </span>
          <CustomButton text="去支付" disabled={isPricing} onTap={placeOrder} />
        </div>
      }
    >
      <RowCards>
        <RowCard>
          <TapButton className={styles.address} onTap={chooseAddress}>
            <PlaceIcon />
            <span className={styles.place}>
              {address ? <AddressText address={address} /> : addresses.isLoaded ? '添加收货地址' : '选择收货地址'}
            </span>
            <ArrowIcon />
          </TapButton>
        </RowCard>
        <RowCard title="商品清单">
          {goods.map((product) => (
            <div key={String(product.id)} className={styles.goods}>
              <GoodsLine goods={product}>x{product.count}</GoodsLine>
            </div>
          ))}
        </RowCard>
        <FieldCard>
          <FormRows form={form} />
        </FieldCard>
        <RowCard>
          <CardRow title="优惠券" subWidget={couponText(price, hasCoupons)} onTap={chooseCoupon} />
          <CardRow title="商品总额" subWidget={<Price fen={price.totalPrice} />} />
          <CardRow title="运费" subWidget={<Freight fen={price.totalExpressFee} />} />
        </RowCard>
      </RowCards>
    </BasePage>
  )
})

const AddressText = ({ address }: { address: ShippingAddressModel }) => (
  <>
    <strong>{address.wholeAddressInfo}</strong>
    {address.name} {address.tel}
  </>
)

function couponText({ couponPrice }: CreateShopOrderEntity, hasCoupons: boolean) {
  if (couponPrice && couponPrice > 0) return <span className={styles.discount}>-¥{fenToYuan(couponPrice)}</span>
  return hasCoupons ? '请选择优惠券' : '暂无优惠券'
}

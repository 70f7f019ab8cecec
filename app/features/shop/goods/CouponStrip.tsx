import { observer } from 'mobx-react-lite'
import { decimalText } from '../../../records/mapping'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import styles from './CouponStrip.module.css'
import type { ProductDetailsController } from './ProductDetailsController'

/** The coupons that the user can claim. */
export const CouponStrip = observer(function CouponStrip({ controller }: { controller: ProductDetailsController }) {
  const { coupons, claimedCoupons, receiveMallCoupon } = controller
  if (coupons.rows.length === 0) return null
  return (
    <section className={styles.strip} aria-label="优惠券">
      {coupons.rows.map((coupon) => {
        const isClaimed = claimedCoupons.includes(coupon.id)
        return (
          <article key={String(coupon.id)} className={styles.coupon}>
            <span className={styles.worth}>
              <strong>
                ￥<b>{decimalText(coupon.discount ?? 0)}</b>
              </strong>
              满{coupon.min === null ? 0 : decimalText(coupon.min)}元可用
            </span>
            <CustomButton
              text={isClaimed ? '已领取' : '领取'}
              disabled={isClaimed}
              className={styles.take}
              onTap={() => receiveMallCoupon(coupon)}
            />
          </article>
        )
      })}
    </section>
  )
})

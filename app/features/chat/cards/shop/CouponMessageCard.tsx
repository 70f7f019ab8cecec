import { useController } from '../../../../core/pages/NavigatorView'
import { showTextToast } from '../../../../core/pages/toast'
import type { MallCouponElem } from '../../../../records/messageCards'
import { CustomButton } from '../../../../ui/buttons/CustomButton'
import { Card } from '../Card'
import { CardsController } from '../CardsController'
import styles from './shop.module.css'

const buttonStyle = { width: 50, height: 28, padding: 0, background: 'var(--blue-bright)', fontSize: 14 }

/** A coupon that the user can claim. */
export function CouponMessageCard({ couponId, couponName, description }: MallCouponElem) {
  const { receiveMallCoupon } = useController(CardsController)
  return (
    <Card className={styles.coupon}>
      <span className={styles.about}>
        <strong>{couponName}</strong>
        {description}
      </span>
      <CustomButton
        text="领取"
        style={buttonStyle}
        onTap={() => (couponId === null ? showTextToast('id为空') : receiveMallCoupon(couponId))}
      />
    </Card>
  )
}

import CartIcon from '~icons/ph/shopping-cart-duotone'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import styles from './EmptyCart.module.css'

export const EmptyCart = ({ onTap }: { onTap: () => void }) => (
  <div className={styles.empty}>
    <CartIcon />
    购物车还是空的
    <CustomButton text="去逛逛" className={styles.button} onTap={onTap} />
  </div>
)

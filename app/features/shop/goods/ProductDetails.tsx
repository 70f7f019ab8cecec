import { observer } from 'mobx-react-lite'
import { type UIEvent, useRef, useState } from 'react'
import ToTopIcon from '~icons/ph/arrow-line-up-bold'
import CartIcon from '~icons/ph/shopping-cart'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { UnreadBadge } from '../../../ui/Badge'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { FloatingButton, FloatingButtons } from '../../../ui/buttons/FloatingButtons'
import { HtmlView } from '../../../ui/HtmlView'
import { DataPlaceholder } from '../../../ui/lists/DataPlaceholder'
import { MallRoutes, shopTabs } from '../shared/MallRoutes'
import { CouponStrip } from './CouponStrip'
import { DetailBottom } from './DetailBottom'
import { DetailsTopArea } from './DetailsTopArea'
import styles from './ProductDetails.module.css'
import { ProductDetailsController } from './ProductDetailsController'

const farDownPx = 400

/** The page of one product. */
export const ProductDetails = observer(function ProductDetails() {
  const controller = useController(ProductDetailsController)
  const { source, goods, addCount } = controller
  const scroller = useRef<HTMLDivElement>(null)
  const [isFarDown, setIsFarDown] = useState(false)
  const scrollToTop = () => scroller.current?.scrollTo({ top: 0, behavior: 'smooth' })
  const updateIsFarDown = ({ currentTarget }: UIEvent) => setIsFarDown(currentTarget.scrollTop > farDownPx)

  const title = <span aria-live="polite">{goods ? goods.name : '详情'}</span>
  if (!goods)
    return (
      <BasePage title={title}>
        <DataPlaceholder source={source} />
      </BasePage>
    )
  if (!goods.isOnSale)
    return (
      <BasePage title={title}>
        <OffShelf />
      </BasePage>
    )
  return (
    <BasePage title={title} bottom={<DetailBottom controller={controller} />}>
      <div ref={scroller} className={styles.content} onScroll={updateIsFarDown}>
        <DetailsTopArea goods={goods} pictures={controller.pictures} />
        <CouponStrip controller={controller} />
        {goods.detail && (
          <article className={styles.detail}>
            <HtmlView html={goods.detail} label="商品详情" />
          </article>
        )}
      </div>
      <FloatingButtons>
        <FloatingButton label="购物车" icon={<CartButtonIcon count={addCount} />} onTap={() => MallRoutes.restart(shopTabs.cart)} />
        {isFarDown && <FloatingButton label="回到顶部" icon={<ToTopIcon />} onTap={scrollToTop} />}
      </FloatingButtons>
    </BasePage>
  )
})

const CartButtonIcon = ({ count }: { count: number }) => (
  <>
    <CartIcon />
    <UnreadBadge count={count} className={styles.badge} />
  </>
)

const OffShelf = () => (
  <div className={styles.offShelf}>
    <CartIcon />
    该商品已下架
    <CustomButton text="去看看其他商品" onTap={() => MallRoutes.restart(shopTabs.home)} />
  </div>
)

import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import type { GoodsModel } from '../../../records/shop'
import { TapButton } from '../../../ui/buttons/TapButton'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { PullRefreshWidget } from '../../../ui/lists/PullRefreshWidget'
import { Skeleton } from '../../../ui/lists/Skeleton'
import { TryAgain } from '../../../ui/lists/TryAgain'
import { Carousel } from '../shared/Carousel'
import { openGoodsCategory } from '../shared/openGoods'
import { ProductList } from '../shared/ProductList'
import { HomeController } from './HomeController'
import styles from './HomePage.module.css'

export const HomePage = observer(function HomePage() {
  const { banners, categories, hotGoods, newGoods, refresh, openBanner } = useController(HomeController)
  const parts = [banners, categories, hotGoods, newGoods]
  // On the first load, each part waits for the parts above, so that nothing moves under the finger.
  const firstPendingIndex = parts.findIndex(({ isPending, failure }) => isPending && failure === null)
  const canBeShown = (part: (typeof parts)[number]) => firstPendingIndex < 0 || parts.indexOf(part) < firstPendingIndex
  const isEmpty = ![banners, hotGoods, newGoods].some(({ isLoaded }) => isLoaded)
  const isWaiting = firstPendingIndex >= 0 || (isEmpty && parts.some(({ isPending }) => isPending))
  return (
    <BasePage title="Quillory商城">
      <PullRefreshWidget onRefresh={refresh}>
        {banners.value?.length ? (
          <Carousel
            label="活动"
            ratio="375 / 215"
            pictures={banners.value.map((banner) => ({ ...banner, name: banner.title ?? banner.name }))}
            onTap={openBanner}
          />
        ) : null}
        {canBeShown(categories) && <Categories />}
        {canBeShown(hotGoods) && hotGoods.value && <GoodsSection title="热门推荐" goods={hotGoods.value} />}
        {canBeShown(newGoods) && newGoods.value?.length ? <GoodsSection title="新品推荐" goods={newGoods.value} /> : null}
        {isWaiting && <Skeleton />}
        {isEmpty && !isWaiting && <TryAgain onTap={refresh} reason={hotGoods.failure} />}
      </PullRefreshWidget>
    </BasePage>
  )
})

const Categories = observer(function Categories() {
  const categories = useController(HomeController).categories.value
  if (!categories?.length) return null
  return (
    <nav className={styles.categories} aria-label="商品分类">
      {categories.map((category) => (
        <TapButton key={String(category.id)} className={styles.category} onTap={() => openGoodsCategory(category)}>
          <QLYNetworkImage url={category.iconUrl} width={52} height={52} shape="circle" />
          {category.name}
        </TapButton>
      ))}
    </nav>
  )
})

const GoodsSection = ({ title, goods }: { title: string; goods: GoodsModel[] }) => (
  <section>
    <h2 className={styles.heading}>{title}</h2>
    <ProductList goods={goods} />
  </section>
)

import StarIcon from '~icons/ph/star'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { TapButton } from '../../../ui/buttons/TapButton'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { SwipeRow } from '../../../ui/lists/SwipeRow'
import { GoodsLine } from '../shared/GoodsLine'
import { openGoods } from '../shared/openGoods'
import { goodsIdOf, LikeController } from './LikeController'
import styles from './LikePage.module.css'

/** The user's favourites. Swiping a row shows the button to remove the goods. */
export function LikePage() {
  const { goods, cancelFavorite } = useController(LikeController)
  return (
    <BasePage title="我的收藏">
      <RefreshableList
        list={goods}
        rowKey={(favourite) => goodsIdOf(favourite) ?? ''}
        divided
        row={(favourite) => (
          <SwipeRow
            width="25%"
            actions={[{ label: '取消收藏', icon: <StarIcon />, background: 'var(--red)', onAction: () => cancelFavorite(favourite) }]}
          >
            <TapButton className={styles.goods} onTap={() => openGoods(goodsIdOf(favourite))}>
              <GoodsLine goods={{ ...favourite, id: goodsIdOf(favourite) }} />
            </TapButton>
          </SwipeRow>
        )}
      />
    </BasePage>
  )
}

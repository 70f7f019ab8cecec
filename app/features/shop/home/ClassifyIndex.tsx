import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { TapButton } from '../../../ui/buttons/TapButton'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { DataPlaceholder } from '../../../ui/lists/DataPlaceholder'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { openGoodsCategory } from '../shared/openGoods'
import { ClassifyController } from './ClassifyController'
import styles from './ClassifyIndex.module.css'

/** The top categories on the left, and the subcategories of the selected one beside them. */
export const ClassifyIndex = observer(function ClassifyIndex() {
  const { topCategories, subCategories, selectedId, select } = useController(ClassifyController)
  return (
    <BasePage title="分类">
      {topCategories.value?.length ? (
        <div className={styles.columns}>
          <nav className={styles.top} aria-label="商品分类">
            {topCategories.value.map((category) => (
              <button
                key={String(category.id)}
                type="button"
                aria-current={category.id === selectedId || undefined}
                onClick={() => select(category)}
              >
                {category.name}
              </button>
            ))}
          </nav>
          <div className={styles.sub}>
            <RefreshableList list={subCategories} empty={null}>
              <div className={styles.grid}>
                {subCategories.rows.map((category) => (
                  <TapButton key={String(category.id)} className={styles.category} onTap={() => openGoodsCategory(category)}>
                    <QLYNetworkImage url={category.iconUrl} width={60} height={60} shape="circle" />
                    <span>{category.name}</span>
                  </TapButton>
                ))}
              </div>
            </RefreshableList>
          </div>
        </div>
      ) : (
        <DataPlaceholder source={topCategories} />
      )}
    </BasePage>
  )
})

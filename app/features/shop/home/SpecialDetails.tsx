import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { HtmlView } from '../../../ui/HtmlView'
import { DataPlaceholder } from '../../../ui/lists/DataPlaceholder'
import { Skeleton } from '../../../ui/lists/Skeleton'
import { ProductList } from '../shared/ProductList'
import styles from './SpecialDetails.module.css'
import { SpecialDetailsController } from './SpecialDetailsController'

/** A topic: an article with goods below, which appear once the article's height is known. */
export const SpecialDetails = observer(function SpecialDetails() {
  const { topic: source, canShowGoods, showGoods } = useController(SpecialDetailsController)
  const topic = source.value
  return (
    <BasePage title={<span aria-live="polite">{topic?.title || 'Quillory专题'}</span>}>
      {topic ? (
        <>
          {topic.content && (
            <article className={styles.article}>
              <HtmlView html={topic.content} label={topic.title ?? '专题'} onLoaded={showGoods} />
            </article>
          )}
          {topic.content && !canShowGoods ? <Skeleton /> : topic.goodList && <ProductList goods={topic.goodList} />}
        </>
      ) : (
        <DataPlaceholder source={source} />
      )}
    </BasePage>
  )
})

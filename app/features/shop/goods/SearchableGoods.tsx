import { observer } from 'mobx-react-lite'
import UnsortedIcon from '~icons/ph/arrows-down-up'
import AscendingIcon from '~icons/ph/sort-ascending-bold'
import DescendingIcon from '~icons/ph/sort-descending-bold'
import { BasePage } from '../../../core/pages/BasePage'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { SearchBar } from '../../../ui/SearchBar'
import { ProductTile } from '../shared/ProductList'
import { type GoodsSearch, sortTabs } from './GoodsSearch'
import styles from './SearchableGoods.module.css'

const directionIcons = { asc: <AscendingIcon aria-label="从低到高" />, desc: <DescendingIcon aria-label="从高到低" /> }

/** A page to search and sort goods. */
export const SearchableGoods = observer(function SearchableGoods({ title, search }: { title: string; search: GoodsSearch }) {
  const { goods, sortTab, priceDirection } = search
  const changeText = (text: string) => {
    search.text = text
  }
  return (
    <BasePage
      title={title}
      top={
        <>
          <SearchBar hint="请输入商品名称" value={search.text} onChange={changeText} onSearch={search.search} />
          <nav className={styles.sorts} aria-label="排序">
            {sortTabs.map((tab, index) => (
              <button key={tab.title} type="button" aria-current={index === sortTab || undefined} onClick={() => void search.sort(index)}>
                {tab.title}
                {tab.column === 'price' && (priceDirection ? directionIcons[priceDirection] : <UnsortedIcon />)}
              </button>
            ))}
          </nav>
        </>
      }
    >
      <RefreshableList list={goods} inPairs rowKey={({ id }) => id ?? ''} row={(product) => <ProductTile goods={product} />} />
    </BasePage>
  )
})

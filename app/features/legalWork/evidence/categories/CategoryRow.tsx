import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import { flushSync } from 'react-dom'
import CloseIcon from '~icons/ph/caret-down'
import OpenIcon from '~icons/ph/caret-right'
import FolderIcon from '~icons/ph/folder-fill'
import OpenFolderIcon from '~icons/ph/folder-open-fill'
import type { EvidenceLibTypeEntity } from '../../../../records/evidence'
import { useScroller } from '../../../../ui/lists/PullRefreshWidget'
import type { EvidenceLibraryController } from '../EvidenceLibraryController'
import { EvidenceList } from '../items/EvidenceList'
import { CategoryOperations } from './CategoryOperations'
import styles from './CategoryRow.module.css'

interface CategoryRowProps {
  category: EvidenceLibTypeEntity
  controller: EvidenceLibraryController
  tab: number
}

/** A category. While it is open, its evidence is listed below, and its header sticks to the top. */
export const CategoryRow = observer(function CategoryRow({ category, controller, tab }: CategoryRowProps) {
  const openCategory = controller.categories.openCategories[tab]
  const isOpen = openCategory?.key === category.key
  const row = useRef<HTMLElement>(null)
  const scroller = useScroller()
  /** Corrects the scroll position, so that the tapped header stays in place when another category closes. */
  const toggle = () => {
    const topOf = (element: Element) => element.getBoundingClientRect().top
    const otherRow = scroller!.querySelector<HTMLElement>('section[data-open]')
    const isOtherAbove = otherRow && topOf(otherRow) < topOf(row.current!)
    const otherHeight = otherRow?.offsetHeight ?? 0
    const hiddenHeight = topOf(row.current!.firstElementChild!) - topOf(row.current!)
    flushSync(() => controller.categories.toggle(category))
    scroller!.scrollTop -= hiddenHeight + (isOtherAbove ? otherHeight - otherRow.offsetHeight : 0)
  }
  return (
    <section ref={row} data-open={isOpen || undefined} aria-label={category.value ?? ''}>
      <header className={styles.head}>
        <button type="button" className={styles.name} aria-expanded={isOpen} onClick={toggle}>
          {isOpen ? <OpenFolderIcon className={styles.folder} /> : <FolderIcon className={styles.folder} />}
          <span className={styles.label}>证据分类:</span>
          <span className={styles.value}>{category.value}</span>
          {isOpen ? <CloseIcon /> : <OpenIcon />}
        </button>
        {isOpen && <CategoryOperations category={category} controller={controller} />}
      </header>
      {isOpen && <EvidenceList evidence={openCategory.evidence} controller={controller} />}
    </section>
  )
})

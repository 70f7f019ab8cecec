import type { ReactNode } from 'react'
import CloseIcon from '~icons/ph/x'
import { FilterButtons, type SearchableList } from '../buttons/FilterButtons'
import { showDrawer } from './showDrawer'
import styles from './showFilterDrawer.module.css'

/** Opens a filter in a drawer over the list. Its values are kept, even if the user leaves without searching. */
export function showFilterDrawer(
  list: SearchableList,
  form: () => ReactNode,
  { side = 'left', sure = '搜索' }: { side?: 'left' | 'right'; sure?: string } = {},
) {
  showDrawer(
    '筛选',
    (close) => (
      <>
        <header className={styles.header}>
          <h2>筛选</h2>
          <button type="button" aria-label="关闭" onClick={close}>
            <CloseIcon />
          </button>
        </header>
        <div className={styles.form}>{form()}</div>
        <footer className={styles.bottom}>
          <FilterButtons list={list} sure={sure} onLeave={close} />
        </footer>
      </>
    ),
    { side, width: 304, isBelowTitle: true },
  )
}

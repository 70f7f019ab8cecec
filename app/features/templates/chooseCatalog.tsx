import type { MarketingCatalogEntity } from '../../records/resources'
import { showSheet } from '../../ui/sheets/showSheet'
import styles from './chooseCatalog.module.css'

/** Lets the user choose a catalog. Resolves to its index, or to undefined if the sheet is closed. */
export function chooseCatalog(catalogs: MarketingCatalogEntity[], selected: number) {
  return showSheet<number>(
    (close) => (
      <div className={styles.catalogs}>
        {catalogs.map(({ id, resourceName }, index) => (
          <button key={id} type="button" className={styles.catalog} aria-pressed={index === selected} onClick={() => close(index)}>
            {resourceName}
          </button>
        ))}
      </div>
    ),
    { title: '选择模版分类' },
  ).closed
}

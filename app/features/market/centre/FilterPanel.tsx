import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { useRoute } from '../../../core/pages/NavigatorView'
import { type CollaboratingCentreController, orderSortOptions } from './CollaboratingCentreController'
import styles from './FilterPanel.module.css'

/** The options of the open filter. They cover the list of orders. */
export const FilterPanel = observer(function FilterPanel({ controller }: { controller: CollaboratingCentreController }) {
  const { openFilter, billTypes, choose, closeFilter } = controller
  const route = useRoute()
  useEffect(() => {
    route.onBack = closeFilter
    return () => {
      route.onBack = undefined
    }
  }, [route, closeFilter])

  const options =
    openFilter === 'type'
      ? billTypes.map((type) => ({ key: String(type.id), name: type.name, choice: { type } }))
      : orderSortOptions.map(({ sort, name }) => ({ key: sort, name, choice: { sort } }))
  return (
    <div className={styles.ground}>
      <button type="button" className={styles.beside} aria-label="关闭筛选" onClick={closeFilter} />
      <div className={styles.options}>
        {options.map(({ key, name, choice }) => (
          <button key={key} type="button" className={styles.option} onClick={() => choose(choice)}>
            {name}
          </button>
        ))}
      </div>
    </div>
  )
})

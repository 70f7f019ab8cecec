import { observer } from 'mobx-react-lite'
import CheckIcon from '~icons/ph/check-bold'
import { type CustomerFilter, sortTypeList } from './CustomerFilter'
import styles from './SortChoices.module.css'

export const SortChoices = observer(function SortChoices({ filter, onChosen }: { filter: CustomerFilter; onChosen: () => void }) {
  return (
    <div role="radiogroup" aria-label="排序">
      {sortTypeList.map((sortType) => {
        const isChosen = sortType.orderByType === filter.sortType?.orderByType
        return (
          // biome-ignore lint/a11y/useSemanticElements: tapping the selected option again also closes the sheet
          <button
            key={sortType.orderByType}
            type="button"
            role="radio"
            aria-checked={isChosen}
            className={styles.choice}
            onClick={() => {
              filter.sortType = sortType
              onChosen()
            }}
          >
            {sortType.name}
            {isChosen && <CheckIcon />}
          </button>
        )
      })}
    </div>
  )
})

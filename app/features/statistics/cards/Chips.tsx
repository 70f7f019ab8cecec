import { observer } from 'mobx-react-lite'
import DownIcon from '~icons/ph/caret-down-bold'
import type { BoardCard } from './BoardCard'
import styles from './Chips.module.css'

/** What the figures of a card are of. */
export const Chips = observer(function Chips({ card }: { card: BoardCard }) {
  return card.data.choosing.chips(card.choice).map((chip) => {
    const text = chip.text(card.choice)
    return (
      <button
        key={chip.name}
        type="button"
        className={styles.touch}
        aria-label={`${chip.name} ${text}`}
        onClick={() => void card.choose(chip)}
      >
        <span className={styles.chip}>
          {text}
          <DownIcon />
        </span>
      </button>
    )
  })
})

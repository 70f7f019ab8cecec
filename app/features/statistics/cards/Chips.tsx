import { observer } from 'mobx-react-lite'
import { ChipButton } from '../../../ui/cards/ChipButton'
import type { BoardCard } from './BoardCard'

/** What the figures of a card are of. */
export const Chips = observer(function Chips({ card }: { card: BoardCard }) {
  return card.data.choosing
    .chips(card.choice)
    .map((chip) => <ChipButton key={chip.name} name={chip.name} text={chip.text(card.choice)} onTap={() => void card.choose(chip)} />)
})

import { observer } from 'mobx-react-lite'
import { ChipButton } from '../../../ui/cards/ChipButton'
import type { BoardCard } from './BoardCard'

/** The chips of a card, which show and change its choice. */
export const Chips = observer(function Chips({ card }: { card: BoardCard }) {
  const { choice } = card.source
  return card.data.filter
    .chips(choice)
    .map((chip) => <ChipButton key={chip.name} name={chip.name} text={chip.text(choice)} onTap={() => void card.choose(chip)} />)
})

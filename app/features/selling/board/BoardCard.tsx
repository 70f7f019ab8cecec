import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { CardFrame } from '../../../ui/cards/CardFrame'
import type { BoardFigures } from './BoardFigures'
import { PeriodChips } from './PeriodChips'

interface BoardCardProps {
  title: string
  figures: BoardFigures<any>
  children?: ReactNode
}

/** Some figures under their title, with the time that they are of. */
export const BoardCard = observer(function BoardCard({ title, figures, children }: BoardCardProps) {
  const { isOutdated, isMissing, load } = figures
  return (
    <CardFrame title={title} chips={<PeriodChips figures={figures} />} isOutdated={isOutdated} onTryAgain={isMissing && (() => load())}>
      {children}
    </CardFrame>
  )
})

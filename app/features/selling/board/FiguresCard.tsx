import type { ReactNode } from 'react'
import { CardFrame } from '../../../ui/cards/CardFrame'
import type { BoardFigures } from './AttractInvestmentController'
import { PeriodChips } from './PeriodChips'

interface FiguresCardProps {
  title: string
  figures: BoardFigures<any>
  children: ReactNode
}

/** A card with some figures, their title and their period. */
export const FiguresCard = ({ title, figures, children }: FiguresCardProps) => (
  <CardFrame title={title} chips={<PeriodChips figures={figures} />} source={figures}>
    {children}
  </CardFrame>
)

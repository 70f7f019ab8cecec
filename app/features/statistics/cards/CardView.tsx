import { observer } from 'mobx-react-lite'
import { TapButton } from '../../../ui/buttons/TapButton'
import { tryAgainText } from '../../../ui/lists/TryAgain'
import { Bars } from './Bars'
import type { BoardCard } from './BoardCard'
import { CardFrame } from './CardFrame'
import styles from './CardView.module.css'
import { Chips } from './Chips'
import { Figures } from './Figures'

/** A card of a board: what its figures are of, and the figures. */
export const CardView = observer(function CardView({ card }: { card: BoardCard }) {
  const { data, choice, content, isEmpty, isOutdated, canTryAgain } = card
  const { figures, bars, parts } = content
  const again = canTryAgain && (
    <TapButton className={styles.again} onTap={() => card.load()}>
      {tryAgainText}
    </TapButton>
  )
  return (
    <>
      <CardFrame title={data.title} chips={<Chips card={card} />} report={data.report?.(choice)} isOutdated={isOutdated} end={again}>
        {figures && figures.length > 0 && <Figures figures={figures} />}
        {bars && bars.length > 0 && <Bars bars={bars} />}
        {isEmpty && <p className={styles.empty}>暂无数据</p>}
      </CardFrame>
      {parts?.map((part) => (
        <CardFrame key={part.title} title={part.title} report={part.report} isOutdated={isOutdated}>
          <Figures figures={part.figures} />
        </CardFrame>
      ))}
    </>
  )
})

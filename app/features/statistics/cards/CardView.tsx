import { observer } from 'mobx-react-lite'
import { CardFrame } from '../../../ui/cards/CardFrame'
import { Figures } from '../../../ui/cards/Figures'
import { openReport } from '../openReport'
import { Bars } from './Bars'
import type { BoardCard } from './BoardCard'
import type { ReportLink } from './CardData'
import styles from './CardView.module.css'
import { Chips } from './Chips'

const createOpener = (report: ReportLink | undefined) => report && (() => void openReport(report))

/** A card of a board, with its chips and figures. */
export const CardView = observer(function CardView({ card }: { card: BoardCard }) {
  const { data, source, content, isEmpty } = card
  const { figures, bars, parts } = content
  return (
    <>
      <CardFrame title={data.title} chips={<Chips card={card} />} onOpen={createOpener(data.report?.(source.choice))} source={source}>
        {figures && figures.length > 0 && <Figures figures={figures} />}
        {bars && bars.length > 0 && <Bars bars={bars} />}
        {isEmpty && <p className={styles.empty}>暂无数据</p>}
      </CardFrame>
      {parts?.map((part) => (
        <CardFrame key={part.title} title={part.title} onOpen={createOpener(part.report)} isOutdated={source.isOutdated}>
          <Figures figures={part.figures} />
        </CardFrame>
      ))}
    </>
  )
})

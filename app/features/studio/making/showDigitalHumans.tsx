import { observer } from 'mobx-react-lite'
import AddIcon from '~icons/ph/plus-bold'
import { showTextToast } from '../../../core/pages/toast'
import type { FigureListRecords } from '../../../records/digitalHuman'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { removeDuplicates } from '../../../ui/lists/removeDuplicates'
import { showSheet } from '../../../ui/sheets/showSheet'
import { ServiceTag } from '../shared/ServiceTag'
import { VideoCover } from '../shared/VideoCover'
import type { AvailableDigitalHumans } from './AvailableDigitalHumans'
import styles from './showDigitalHumans.module.css'

export interface DigitalHumanChoice {
  figures: AvailableDigitalHumans
  chosen: FigureListRecords | null
  onChoose: (figure: FigureListRecords) => void
}

const DigitalHumans = observer(function DigitalHumans({ choice, onLeave }: { choice: DigitalHumanChoice; onLeave: () => void }) {
  const { figures, chosen, onChoose } = choice
  const { list } = figures
  const choose = (figure: FigureListRecords) => {
    if (!figure.videoSourceUrl) return showTextToast('数据有误')
    onChoose(figure)
    onLeave()
  }
  const add = async () => {
    onLeave()
    if (await figures.add()) showDigitalHumans(choice)
  }
  const cloneButton = (
    <button type="button" className={styles.new} onClick={() => void add()}>
      <AddIcon />
      形象克隆
    </button>
  )
  return (
    <RefreshableList list={list} empty={<div className={styles.figures}>{cloneButton}</div>}>
      <div className={styles.figures}>
        {cloneButton}
        {removeDuplicates(list.rows, ({ id }) => id ?? 0).map((figure) => (
          <button key={String(figure.id)} type="button" aria-pressed={figure.id === chosen?.id} onClick={() => choose(figure)}>
            <VideoCover cover={figure.videoCover} videoUrl={figure.videoSourceUrl} />
            <ServiceTag name={figure.platformServiceName} isOnPicture />
            <b>{figure.name}</b>
          </button>
        ))}
      </div>
    </RefreshableList>
  )
})

/** Lets the user choose a digital human, or clone a new one. */
export const showDigitalHumans = (choice: DigitalHumanChoice) =>
  void showSheet(
    (close) => (
      <>
        <button type="button" className={styles.head} onClick={() => close()}>
          选择形象
        </button>
        <div className={styles.list}>
          <DigitalHumans choice={choice} onLeave={close} />
        </div>
      </>
    ),
    { label: '选择形象', height: 'calc(100% - 150px)' },
  )

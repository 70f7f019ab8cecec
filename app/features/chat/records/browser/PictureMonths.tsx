import { observer } from 'mobx-react-lite'
import { Virtualizer } from 'virtua'
import PlayIcon from '~icons/ph/play-fill'
import type { ChatRecordList } from '../../../../records/chatRecords'
import { QLYNetworkImage } from '../../../../ui/images/QLYNetworkImage'
import { useScroller } from '../../../../ui/lists/PullRefreshWidget'
import { isPicture, recordThumbnailOf } from '../recordContent'
import type { ChatRecordBrowserController } from './ChatRecordBrowserController'
import styles from './PictureMonths.module.css'

const columns = 4

/** A grid of pictures. In a group, each month has a heading. Only rows near the visible area are rendered. */
export const PictureMonths = observer(function PictureMonths({ controller }: { controller: ChatRecordBrowserController }) {
  const { months, isGroup, openPicture } = controller
  const scroller = useScroller()
  if (!scroller) return null
  const rows = months.flatMap(({ name, records }) => {
    const pictures = Array.from({ length: Math.ceil(records.length / columns) }, (_, rowIndex) =>
      records.slice(rowIndex * columns, (rowIndex + 1) * columns),
    )
    return isGroup ? [name, ...pictures] : pictures
  })
  return (
    <Virtualizer data={rows} scrollRef={{ current: scroller }} bufferSize={400}>
      {(row, index) =>
        typeof row === 'string' ? (
          <h2 key={index} className={styles.month}>
            {row}
          </h2>
        ) : (
          <div key={index} className={styles.line}>
            {row.map((record) => (
              <Picture key={String(record.id)} record={record} onTap={() => openPicture(record)} />
            ))}
          </div>
        )
      }
    </Virtualizer>
  )
})

const Picture = ({ record, onTap }: { record: ChatRecordList; onTap: () => void }) => (
  <button type="button" className={styles.picture} aria-label={isPicture(record) ? '查看图片' : '播放视频'} onClick={onTap}>
    <QLYNetworkImage url={recordThumbnailOf(record)} width="100%" height="100%" />
    {!isPicture(record) && <PlayIcon className={styles.play} />}
  </button>
)

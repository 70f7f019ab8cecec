import { observer } from 'mobx-react-lite'
import { formatTimestamp } from '../../../../core/helpers/ToolsUtil'
import type { ChatRecordList } from '../../../../records/chatRecords'
import { CheckBox } from '../../../../ui/fields/CheckBox'
import { QLYNetworkImage } from '../../../../ui/images/QLYNetworkImage'
import type { ChatRecordSearchController } from './ChatRecordSearchController'
import { RecordFile } from './RecordFile'
import styles from './RecordRow.module.css'
import { RecordVoice } from './RecordVoice'

interface RecordRowProps {
  record: ChatRecordList
  controller: ChatRecordSearchController
}

/** A stored message with its sender and time. The first column is for the checkbox that selects it as evidence. */
export const RecordRow = observer(function RecordRow({ record, controller }: RecordRowProps) {
  const { avatar, nickname } = record
  const { canSelect, isSelectable, isSelected, toggleSelection } = controller
  return (
    <article className={styles.row}>
      {canSelect && (
        <span className={styles.tick}>
          {isSelectable(record) && <CheckBox round label="选择" checked={isSelected(record)} onChange={() => toggleSelection(record)} />}
        </span>
      )}
      <QLYNetworkImage url={avatar} width={40} height={40} shape="circle" isHeadImg />
      <div className={styles.said}>
        <header>
          <h2>{nickname}</h2>
          <time>{timeOf(record)}</time>
        </header>
        <Content record={record} />
      </div>
    </article>
  )
})

function Content({ record }: { record: ChatRecordList }) {
  switch (record.msgType) {
    case 'TIMTextElem':
      return <p className={styles.text}>{record.keyword}</p>
    case 'ChatGroupPayElem':
      return <p className={styles.text}>支付信息</p>
    case 'TIMSoundElem':
      return <RecordVoice record={record} />
    default:
      return <RecordFile record={record} />
  }
}

const timeOf = ({ msgTime, msgTimeStr, yearMonth }: ChatRecordList) =>
  (msgTime !== null && formatTimestamp(msgTime)) || msgTimeStr || yearMonth || ''

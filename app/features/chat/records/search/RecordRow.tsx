import { observer } from 'mobx-react-lite'
import { formatTimestamp } from '../../../../core/ToolsUtil'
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

/** A stored message, with a tick where it can go into the evidence library. */
export const RecordRow = observer(function RecordRow({ record, controller }: RecordRowProps) {
  const { msgType, avatar, nickname, keyword } = record
  const { canTick, isFromGroupSearch, isTicked, tick } = controller
  const box = <CheckBox round label="选择" checked={isTicked(record)} onChange={() => tick(record)} />
  if (msgType === 'ChatGroupPayElem') return <p className={styles.payment}>支付信息</p>
  if (msgType === 'TIMTextElem')
    return (
      <article className={styles.text}>
        {canTick && isFromGroupSearch && box}
        <QLYNetworkImage url={avatar} width={44} height={44} shape="circle" isHeadImg />
        <div className={styles.words}>
          <Sender name={nickname} time={timeOf(record)} />
          <p>{keyword}</p>
        </div>
      </article>
    )
  return (
    <article className={styles.other}>
      <header>
        {canTick && msgType !== 'TIMSoundElem' && box}
        <QLYNetworkImage url={avatar} width={23} height={23} shape="circle" isHeadImg />
        <Sender name={nickname} time={timeOf(record)} />
      </header>
      {msgType === 'TIMSoundElem' ? <RecordVoice record={record} /> : <RecordFile record={record} />}
    </article>
  )
})

const Sender = ({ name, time }: { name: string | null; time: string }) => (
  <div className={styles.sender}>
    <h2>{name}</h2>
    <time>{time}</time>
  </div>
)

const timeOf = ({ msgTime, msgTimeStr, yearMonth }: ChatRecordList) =>
  (msgTime !== null && formatTimestamp(msgTime)) || msgTimeStr || yearMonth || ''

import WorkOrderIcon from '~icons/ph/clipboard-text-fill'
import { pushNamed } from '../../../core/pages/navigator'
import type { ServiceLogFinishElem } from '../../../records/messageCards'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { Card } from './Card'
import styles from './WorkOrderCard.module.css'

const buttonStyle = {
  justifySelf: 'end',
  width: 68,
  height: 30,
  margin: '0 12px 12px',
  padding: 0,
  borderRadius: 4,
  background: 'var(--blue-bright)',
  fontSize: 12,
}

/** Reports that the files of a work order were delivered. */
export const WorkOrderCard = ({ ServiceLogType, status, content, serviceLogId }: ServiceLogFinishElem) => (
  <Card hasMenu>
    <span className={styles.head}>
      <WorkOrderIcon />
      <span className={styles.kind}>{ServiceLogType}</span>
      {status && <span className={styles.status}>{status}</span>}
    </span>
    <span className={styles.files}>
      交付文件
      <span>{content}</span>
    </span>
    <CustomButton text="查看详情" style={buttonStyle} onTap={() => void pushNamed('/wordOrderDetail', { args: serviceLogId ?? '' })} />
  </Card>
)

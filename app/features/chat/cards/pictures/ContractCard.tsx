import ConfirmedIcon from '~icons/ph/seal-check-fill'
import WithdrawnIcon from '~icons/ph/seal-fill'
import type { ContractElem } from '../../../../records/messageCards'
import { PicturesCard } from './PicturesCard'

/** Pages of a contract that the group has confirmed, or whose confirmation was withdrawn. */
export function ContractCard({ status, datumUrl }: ContractElem) {
  const isConfirmed = status === '0'
  return (
    <PicturesCard
      icon={isConfirmed ? <ConfirmedIcon /> : <WithdrawnIcon style={{ color: 'var(--muted)' }} />}
      title={isConfirmed ? '已确认合同信息' : '已取消确认'}
      urls={datumUrl}
    />
  )
}

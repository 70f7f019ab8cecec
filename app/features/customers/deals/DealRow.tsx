import { observer } from 'mobx-react-lite'
import type { DealListNewRecords, DealListNewRecordsUserVipList } from '../../../records/deals'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { CustomerFacts } from '../shared/CustomerFacts'
import { type DealOptions, getDictLabel } from './DealOptions'
import styles from './DealRow.module.css'

/** A paying user with all of their memberships. */
export const DealRow = observer(function DealRow({ user, options }: { user: DealListNewRecords; options: DealOptions }) {
  return (
    <article className={styles.row}>
      <QLYNetworkImage url={user.avatar} width={41} height={41} shape="circle" isHeadImg />
      <CustomerFacts name={user.nickname} userType={getDictLabel(user.userType, options.userTypes)} mobile={user.mobile}>
        {user.userVipList?.map((membership, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the list never changes
          <Membership key={index} membership={membership} options={options} />
        ))}
      </CustomerFacts>
    </article>
  )
})

const Membership = observer(function Membership({
  membership,
  options,
}: {
  membership: DealListNewRecordsUserVipList
  options: DealOptions
}) {
  const { productLineType, vipType, endDate, residueVipDay, saleNickName, isContractConfirm } = membership
  const isExpired = Boolean(endDate) && residueVipDay !== null && residueVipDay < 1
  return (
    <span className={styles.membership}>
      <span className={styles.product}>
        {getDictLabel(productLineType, options.productLines)}-{getDictLabel(vipType, options.vipTypes)}
        <span className={isExpired ? undefined : styles.running}>{endDate ? `(${endDate}到期)` : '(未启用)'}</span>
      </span>
      <span>业务员：{saleNickName}</span>
      <span>是否确认合同：{isContractConfirm === 1 ? '是' : '否'}</span>
    </span>
  )
})

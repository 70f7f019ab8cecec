import type { EnlistLawyerDetailEntity } from '../../../records/marketOrders'
import { buildRowLabel } from '../../../ui/forms/buildRowTextField'
import styles from './LawyerDetails.module.css'
import { FigureRow, PersonCard } from './PersonCard'

type Lawyer = Pick<
  EnlistLawyerDetailEntity,
  | 'lawAvatar'
  | 'lawNickname'
  | 'lawOffice'
  | 'lawMobile'
  | 'seniority'
  | 'enterDays'
  | 'orderCount'
  | 'isExpressFee'
  | 'isAdministrativeCharge'
  | 'isCarFare'
  | 'priceDescription'
  | 'certificateNumber'
>

const inclusionText = (fee: number | null) => (fee === 1 ? '包含' : '不包含')

/** The lawyer who takes an order or offers to, and the price. */
export const LawyerDetails = ({ lawyer, price }: { lawyer: Lawyer; price: string }) => (
  <div className={styles.groups}>
    <PersonCard avatar={lawyer.lawAvatar} name={lawyer.lawNickname} about={`律师·${lawyer.lawOffice ?? ''}`} mobile={lawyer.lawMobile}>
      <FigureRow
        figures={[
          { label: '执业年限', value: lawyer.seniority ?? 0, unit: '年' },
          { label: '入驻天数', value: lawyer.enterDays ?? 0, unit: '天' },
          { label: '完成订单', value: lawyer.orderCount ?? 0, unit: '单' },
        ]}
      />
    </PersonCard>
    <section>
      {buildRowLabel('报价', `${price}元`)}
      {buildRowLabel('快递费用', inclusionText(lawyer.isExpressFee))}
      {buildRowLabel('复印费用', inclusionText(lawyer.isAdministrativeCharge))}
      {buildRowLabel('交通费用', inclusionText(lawyer.isCarFare))}
      {buildRowLabel('报价说明', lawyer.priceDescription)}
    </section>
    <section>
      {buildRowLabel('执业证号', lawyer.certificateNumber)}
      {buildRowLabel('执业年限', `${lawyer.seniority ?? 0}年`)}
      {buildRowLabel('律师电话', lawyer.lawMobile)}
    </section>
  </div>
)

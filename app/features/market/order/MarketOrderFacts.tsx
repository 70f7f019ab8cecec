import { decimalText } from '../../../records/mapping'
import type { OrderDetailBillEntity } from '../../../records/marketOrders'
import { buildRowLabel, buildRowLabel2 } from '../../../ui/forms/buildRowTextField'
import { marketOrderState, marketOrderStatuses } from '../shared/marketOrderState'
import styles from './MarketOrderFacts.module.css'

type Order = OrderDetailBillEntity
type Row = [label: string, value: (order: Order) => string | null]

const regionOf = ({ provinceName, areaName }: Order) => `${provinceName ?? ''} ${areaName ?? ''}`
const budgetOf = ({ budgetAmount }: Order) => (budgetAmount ? `${budgetAmount}元` : '可议价')
const kindOf = ({ lawMarketBizKindName }: Order) => lawMarketBizKindName
const inclusionText = (fee: number | null) => (fee === 1 ? '包含' : '未包含')

const rowsByType: Record<string, Row[]> = {
  1: [
    ['预算金额', budgetOf],
    ['协作类型', kindOf],
    ['协作地域', regionOf],
  ],
  2: [
    ['预算金额', budgetOf],
    ['查档类型', kindOf],
    ['查档地域', regionOf],
  ],
  3: [
    ['标的额', ({ subjectAmount }) => `${subjectAmount ?? 0}元`],
    ['案件类型', kindOf],
    ['律师地域', regionOf],
    ['案源费', ({ caseSourceAmount }) => `${caseSourceAmount ?? 0}元`],
  ],
}

const offerRows: Row[] = [
  ['价格', ({ price }) => `${decimalText(price ?? 0)}元`],
  ['快递费用', ({ isExpressFee }) => inclusionText(isExpressFee)],
  ['复印费用', ({ isAdministrativeCharge }) => inclusionText(isAdministrativeCharge)],
  ['交通费用', ({ isCarFare }) => inclusionText(isCarFare)],
  ['报价说明', ({ priceDescription }) => priceDescription],
]

const statusText = ({ orderStatus, isFull }: Order) =>
  orderStatus === marketOrderStatuses.open && isFull ? '应征中（满）' : marketOrderState(orderStatus).name

/** The details and the price of an order, and the user's own offer. */
export function MarketOrderFacts({ order }: { order: Order }) {
  const rows = rowsByType[String(order.lawMarketTopBizKindId)]
  const buildRow = ([label, value]: Row) => <div key={label}>{buildRowLabel(label, value(order))}</div>
  return (
    <>
      <section>
        {buildRowLabel('已付金额', `${decimalText(order.paidAmount ?? 0)}元`)}
        {buildRowLabel('订单状态', statusText(order))}
        {rows?.map(buildRow)}
        {rows && buildRowLabel2(order.caseDetails)}
      </section>
      {order.hasRecruited && <section>{offerRows.map(buildRow)}</section>}
      {order.hasRecruited && order.orderStatus === marketOrderStatuses.open && <p className={styles.tip}>您已应征，请耐心等待发单人联系</p>}
    </>
  )
}

import { observer } from 'mobx-react-lite'
import { multiply } from '../../../core/helpers/money'
import { decimalText } from '../../../records/mapping'
import { buildTextField } from '../../../ui/forms/buildTextField'
import { buildTitle } from '../../../ui/forms/buildTitle'
import { upgradeRefusedText } from './DeliveryOrderController'
import styles from './Fee.module.css'
import { shareOf, unknownFeeText } from './fees'
import { LookUpRetry } from './LookUpRetry'
import type { SalePartProps } from './SalePartProps'

/** The company's fee for the sale, with an explanation. */
export const Fee = observer(function Fee({ controller, kind }: SalePartProps) {
  return kind === 'opening' ? <OpeningFee controller={controller} /> : <UpgradeFee controller={controller} />
})

const buildFeeField = (title: string, value: string, hint = '提单费') => (
  <>
    {buildTitle(title, { hasStar: false })}
    {buildTextField(hint, { value, textColor: value === unknownFeeText ? 'var(--red)' : undefined })}
  </>
)

const OpeningFee = observer(function OpeningFee({ controller }: Pick<SalePartProps, 'controller'>) {
  const { showBillFee, openingFee, sale } = controller
  const { minPracticalMoney, platformRatio } = sale.openingGoods ?? {}
  return (
    <>
      {showBillFee && buildFeeField('最终提单费', openingFee.text)}
      {openingFee.tip === 'under' && <p className={styles.tip}>该成交金额低于指导价{decimalText(minPracticalMoney!)}，无法提单</p>}
      {openingFee.tip === 'above' && (
        <p className={styles.tip}>
          平台将于实际成交金额的 <em>{decimalText(multiply(platformRatio, 100).toNumber())}%</em> 收取提单费{' '}
          <em>
            ({sale.amount} * {decimalText(platformRatio!)} = {shareOf(sale.amount, platformRatio!)})
          </em>
        </p>
      )}
    </>
  )
})

const UpgradeFee = observer(function UpgradeFee({ controller }: Pick<SalePartProps, 'controller'>) {
  const { showBillFee, upgradeFee, lookUps } = controller
  const { status, currentValue } = lookUps.upgradeFee
  return (
    <>
      {showBillFee && buildFeeField('升级提单费', upgradeFee, status === 'reading' ? '计算中…' : undefined)}
      <LookUpRetry lookUp={lookUps.upgradeFee} text="提单费计算失败" />
      {[currentValue?.formulaExplain, currentValue?.formula].map(
        (line) =>
          line && (
            <p key={line} className={styles.reason}>
              {line}
            </p>
          ),
      )}
      {(currentValue?.billLadingMoney ?? 0) < 0 && <p className={styles.reason}>{upgradeRefusedText}</p>}
    </>
  )
})

import { observer } from 'mobx-react-lite'
import { FormRows } from '../../../ui/forms/FormRows'
import { FieldCard } from '../../../ui/forms/RowCard'
import { LookUpRetry } from './LookUpRetry'
import { Memberships } from './Memberships'
import styles from './SaleCustomerCard.module.css'
import type { SalePartProps } from './SalePartProps'

/** The customer: their phone number, and the accounts and memberships that belong to it. */
export const SaleCustomerCard = observer(function SaleCustomerCard({ controller, kind }: SalePartProps) {
  const { form, account, lookUps } = controller
  const { status, hasCurrentValue } = lookUps.accounts
  return (
    <FieldCard>
      <FormRows form={form} only={['mobile']} />
      {status === 'reading' && !account && <p className={styles.state}>正在查询…</p>}
      {hasCurrentValue && !account && <p className={styles.state}>该手机未注册账号</p>}
      <LookUpRetry lookUp={lookUps.accounts} text="查询失败" />
      <FormRows form={form} only={['account']} />
      {kind === 'opening' ? <Memberships account={account} /> : <FormRows form={form} only={['membership']} />}
    </FieldCard>
  )
})

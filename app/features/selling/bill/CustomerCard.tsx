import { observer } from 'mobx-react-lite'
import { FieldCard } from '../../../ui/forms/RowCard'
import { AskAgain } from './AskAgain'
import { isSameMembership } from './Bill'
import { BillField, useFaultyPlace } from './BillField'
import styles from './CustomerCard.module.css'
import type { PartProps } from './PartProps'

/** Who has bought: the number finds the accounts, and these their memberships. */
export const CustomerCard = observer(function CustomerCard(part: PartProps) {
  const { controller } = part
  const { bill, account, found, fillIn, choose } = controller
  const { status } = found.accounts
  return (
    <FieldCard>
      <BillField
        {...part}
        field="mobile"
        title="用户手机"
        hint="请输入手机号"
        value={bill.mobile}
        onChange={(text) => fillIn('mobile', text)}
        keyboardType="phone"
        allowed={/\d/}
      />
      {status === 'asking' && !account && <p className={styles.state}>正在查询…</p>}
      {status === 'answered' && !account && <p className={styles.state}>该手机未注册账号</p>}
      <AskAgain lookUp={found.accounts} text="查询失败" />
      {account && (
        <>
          <BillField {...part} field="account" title="选择主体" hint="请选择主体" value={account.nickname ?? ''} onTap={choose.account} />
          {Boolean(account.vipRecordList?.length) && <Memberships {...part} />}
        </>
      )}
    </FieldCard>
  )
})

/** Those that the account has. An upgrade goes on from one of them. */
const Memberships = observer(function Memberships({ controller, kind }: PartProps) {
  const { bill, account, choose } = controller
  const place = useFaultyPlace(controller, kind, 'membership')
  return (
    <div ref={place}>
      <section className={styles.memberships} aria-label="会员">
        {account?.vipRecordList?.map((membership, index) => {
          const { vipTypeName, vipValidDateStr, residueVipDay } = membership
          const facts = (
            <>
              <span className={styles.name}>
                {vipTypeName}
                <small>过期时间：{vipValidDateStr}</small>
              </span>
              <small>剩余:{residueVipDay}天</small>
            </>
          )
          const isChosen = isSameMembership(bill.membership, membership)
          return kind === 'opening' ? (
            // biome-ignore lint/suspicious/noArrayIndexKey: two can be alike
            <div key={index}>{facts}</div>
          ) : (
            // biome-ignore lint/suspicious/noArrayIndexKey: two can be alike
            <button key={index} type="button" aria-pressed={isChosen} onClick={() => isChosen || choose.membership(membership)}>
              {facts}
            </button>
          )
        })}
      </section>
    </div>
  )
})

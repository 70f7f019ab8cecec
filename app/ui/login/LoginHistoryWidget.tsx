import { useEffect, useState } from 'react'
import DeleteIcon from '~icons/ph/trash'
import { CommonRequest } from '../../core/requests/CommonRequest'
import type { LoginHistoryEntity } from '../../records/user'
import { TapButton } from '../buttons/TapButton'
import { QLYNetworkImage } from '../images/QLYNetworkImage'
import styles from './LoginHistoryWidget.module.css'

/** The accounts that have logged in before, for choosing a phone number. Renders nothing if there are none. */
export function LoginHistoryWidget({ onPick }: { onPick: (mobile: string) => void }) {
  const [accounts, setAccounts] = useState<LoginHistoryEntity[]>([])
  const [isEditing, setIsEditing] = useState(false)
  useEffect(() => void CommonRequest.getLoginHistory().then((newAccounts) => setAccounts(newAccounts ?? [])), [])

  const remove = async (account: LoginHistoryEntity) => {
    if (await CommonRequest.removeHistory(account.mobile)) setAccounts((oldAccounts) => oldAccounts.filter((other) => other !== account))
  }
  if (accounts.length === 0) return null
  return (
    // Keeps the focus in the field for the phone number, because the panel closes without it.
    <section className={styles.panel} aria-label="登录历史" onMouseDown={(event) => event.preventDefault()}>
      <header className={styles.head}>
        <strong>{!isEditing && '选择需要登录的账号'}</strong>
        <button type="button" onClick={() => setIsEditing(!isEditing)}>
          {isEditing ? '完成' : '编辑'}
        </button>
      </header>
      <ul className={styles.accounts}>
        {accounts.map((account) => (
          <li key={account.mobile} className={styles.account}>
            <button type="button" className={styles.person} onClick={() => onPick(account.mobile ?? '')}>
              <QLYNetworkImage url={account.avatar} width={40} height={40} shape="circle" isHeadImg />
              <span className={styles.facts}>
                <strong>{account.nickName}</strong>
                <span>{account.mobile}</span>
              </span>
            </button>
            {account.isRecent && <span className={styles.recent}>最近</span>}
            {isEditing && (
              <TapButton className={styles.delete} aria-label={`删除${account.nickName ?? ''}`} onTap={() => remove(account)}>
                <DeleteIcon />
              </TapButton>
            )}
          </li>
        ))}
      </ul>
    </section>
  )
}

import type { SingleChatUserEntity } from '../../../records/user'
import { showConfirmDialog } from '../../../ui/dialogs/showConfirmDialog'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import styles from './showSingChatDialog.module.css'

/** Asks whether to begin a private chat with a member of the group. */
export async function showSingChatDialog(user: SingleChatUserEntity | null): Promise<boolean> {
  const name = user?.nickName ?? '未知昵称'
  const body = (
    <div className={styles.body}>
      <header className={styles.person}>
        <QLYNetworkImage url={user?.avatar} width={36} height={36} shape="circle" isHeadImg />
        <div className={styles.facts}>
          <div className={styles.name}>
            <span>{name}</span>
            {user?.mobile && <span className={styles.mobile}>({user.mobile})</span>}
          </div>
          <div className={styles.agency}>{user?.belongToAgency}</div>
        </div>
      </header>
      是否向{name}发起私聊
    </div>
  )
  return (await showConfirmDialog(body, { round: true, label: '发起私聊' })) === true
}

import { observer } from 'mobx-react-lite'
import ArrowIcon from '~icons/ph/caret-right'
import type { UserLoginEntity } from '../../records/user'
import { QLYNetworkImage } from '../../ui/images/QLYNetworkImage'
import styles from './UserCard.module.css'

interface UserCardProps {
  user: UserLoginEntity | null
  onTap: () => unknown
}

export const UserCard = observer(function UserCard({ user, onTap }: UserCardProps) {
  return (
    <button type="button" className={styles.card} onClick={onTap}>
      <QLYNetworkImage url={user?.avatar} width={55} height={55} shape="circle" isHeadImg />
      <span className={styles.words}>
        <strong>{user?.nickname}</strong>
        {user?.roleName}
      </span>
      <ArrowIcon className={styles.arrow} />
    </button>
  )
})

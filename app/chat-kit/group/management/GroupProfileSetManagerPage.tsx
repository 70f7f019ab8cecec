import { observer } from 'mobx-react-lite'
import AddIcon from '~icons/ph/plus-circle'
import { showTextToast } from '../../../core/pages/toast'
import { type Member, Role } from '../../../platform/chat'
import { CardRow } from '../../../ui/forms/RowCard'
import type { GroupPageProps } from '../GroupHost'
import { chooseMembers } from '../members/chooseMembers'
import { MemberRow } from '../members/MemberRow'
import styles from './management.module.css'
import { RemovableMember } from './RemovableMember'

/** The owner and the administrators of a group. Administrators can be added and removed. */
export const GroupProfileSetManagerPage = observer(function GroupProfileSetManagerPage({ group, host }: GroupPageProps) {
  const owners = group.members.filter(({ role }) => role === Role.owner)
  const administrators = group.members.filter(({ role }) => role === Role.administrator)
  const add = async ({ userID }: Member) => {
    const isDone = await group.setMemberRole(userID, Role.administrator)
    if (isDone) host.onClickSetAdmin?.(userID, true)
    return isDone
  }
  const remove = async ({ userID }: Member) => {
    if (!(await group.setMemberRole(userID, Role.member))) return
    host.onClickSetAdmin?.(userID, false)
    showTextToast('成功取消管理员身份')
  }
  return (
    <div className={styles.page}>
      <h2 className={styles.band}>群主</h2>
      {owners.map((member) => (
        <MemberRow key={member.userID} member={member} facts={host.qlyMemberList} />
      ))}
      <h2 className={styles.band}>管理员 ({administrators.length}/10)</h2>
      <CardRow
        title="添加管理员"
        leftIcon={<AddIcon />}
        onTap={() => chooseMembers({ group, host }, { title: '设置管理员', onSelectedMember: add })}
      />
      {administrators.map((member) => (
        <RemovableMember key={member.userID} member={member} facts={host.qlyMemberList} remove={remove} />
      ))}
    </div>
  )
})

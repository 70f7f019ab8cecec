import { observer } from 'mobx-react-lite'
import AddIcon from '~icons/ph/plus-circle'
import { BasePage } from '../../../core/pages/BasePage'
import { navigator } from '../../../core/pages/navigator'
import type { Member } from '../../../platform/chat'
import { CardRow } from '../../../ui/forms/RowCard'
import { isWide } from '../../core/wideLayout'
import type { GroupPageProps } from '../GroupHost'
import { KitOperationItem } from '../KitOperationItem'
import { chooseMembers } from '../members/chooseMembers'
import { isOrdinaryMember } from '../members/memberSelection'
import { GroupProfileSetManagerPage } from './GroupProfileSetManagerPage'
import styles from './management.module.css'
import { RemovableMember } from './RemovableMember'

/** The management of a group: its administrators and muted members. */
export const GroupProfileGroupManagePage = observer(function GroupProfileGroupManagePage({ group, host }: GroupPageProps) {
  const { isAllMuted = false, groupType } = group.groupInfo ?? {}
  const mutesMembers = groupType !== 'Work' && !isAllMuted
  const muteAll = async (isMuted: boolean) => {
    if (await group.setMuteAll(isMuted)) host.onMuteAll?.(isMuted)
  }
  const mute = async ({ userID }: Member) => {
    const isDone = await group.muteGroupMember(userID, true)
    if (isDone) host.onClickMuteMember?.(userID)
    return isDone
  }
  const unmute = async ({ userID }: Member) => {
    if (await group.muteGroupMember(userID, false)) host.onClickCancelMuteMember?.(userID)
  }
  const chooseMuted = () =>
    chooseMembers(
      { group, host },
      { title: '设置禁言', isOffered: (member) => isOrdinaryMember(member) && !group.isMuted(member), onSelectedMember: mute },
    )
  const showManagers = () =>
    navigator.show(
      <BasePage title="设置管理员">
        <GroupProfileSetManagerPage group={group} host={host} />
      </BasePage>,
      { name: '/groupManagers' },
    )
  return (
    <div className={styles.page}>
      {host.isGroupOwner && !isWide && <CardRow title="设置管理员" onTap={showManagers} />}
      {host.isGroupOwner && isWide && (
        <>
          <h2 className={styles.band}>群管理员</h2>
          <GroupProfileSetManagerPage group={group} host={host} />
        </>
      )}
      {isWide && groupType !== 'Work' && <h2 className={styles.band}>禁言</h2>}
      {host.canManageGroup && (
        <KitOperationItem
          operationName="全员禁言"
          operationDescription="全员禁言开启后，只允许群主和管理员发言。"
          switchValue={isAllMuted}
          onSwitchChange={muteAll}
        />
      )}
      {mutesMembers && host.canManageGroup && <CardRow title="添加需要禁言的群成员" leftIcon={<AddIcon />} onTap={chooseMuted} />}
      {mutesMembers &&
        group.members
          .filter(group.isMuted)
          .map((member) => <RemovableMember key={member.userID} member={member} facts={host.qlyMemberList} remove={unmute} />)}
    </div>
  )
})

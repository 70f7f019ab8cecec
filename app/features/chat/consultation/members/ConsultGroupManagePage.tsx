import { observer } from 'mobx-react-lite'
import { KitGroupProfile } from '../../../../chat-kit/group/KitGroupProfile'
import { BasePage } from '../../../../core/pages/BasePage'
import { useController } from '../../../../core/pages/NavigatorView'
import { ConsultGroupManageController } from './ConsultGroupManageController'

/** The members of an internal group, and the tools to manage it. */
export const ConsultGroupManagePage = observer(function ConsultGroupManagePage() {
  const controller = useController(ConsultGroupManageController)
  const { groupID, isOwner, canManage, memberRows } = controller
  return (
    <BasePage title="群成员">
      {groupID && (
        <KitGroupProfile
          groupID={groupID}
          qlyMemberList={canManage ? memberRows : undefined}
          isGroupOwner={isOwner}
          canManageGroup={canManage}
          canDeleteMember={canManage}
          canTransferOwner={isOwner}
          canDismissGroup={isOwner}
          onClickMemberAvatar={controller.openMember}
          onClickAddMember={controller.addMembers}
          onClickDeleteMember={controller.removeGroupUser}
          onMuteAll={controller.muteAll}
          onClickMuteMember={controller.mutedMember}
          onClickCancelMuteMember={controller.cancelMutedMember}
          onClickSetAdmin={controller.setAdmin}
          onTransferOwner={controller.transferGroupOwner}
          onChangeGroupName={controller.updateGroupName}
          onDismissGroup={controller.dissolveGroup}
        />
      )}
    </BasePage>
  )
})

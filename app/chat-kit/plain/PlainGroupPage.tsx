import { BasePage } from '../../core/pages/BasePage'
import { useRoute } from '../../core/pages/NavigatorView'
import { navigator } from '../../core/pages/navigator'
import { showTextToast } from '../../core/pages/toast'
import { KitGroupProfile } from '../group/KitGroupProfile'

/** For development: the page of a group. A toast shows each callback that the page calls, with its arguments. */
export function PlainGroupPage() {
  const route = useRoute<{ groupID: string }>()
  const reportCallback =
    (label: string) =>
    (...values: unknown[]) =>
      showTextToast(`${label} ${JSON.stringify(values)}`)
  return (
    <BasePage title="群资料">
      <KitGroupProfile
        groupID={route.args.groupID}
        isGroupOwner
        canManageGroup
        canDeleteMember
        canTransferOwner
        canDismissGroup
        onClickMemberAvatar={(userID) => reportCallback('成员')(userID)}
        onClickAddMember={(members) => reportCallback('添加成员')(members.length)}
        onClickDeleteMember={reportCallback('已移出')}
        onMuteAll={reportCallback('全员禁言')}
        onClickMuteMember={reportCallback('已禁言')}
        onClickCancelMuteMember={reportCallback('已解除禁言')}
        onClickSetAdmin={reportCallback('管理员')}
        onTransferOwner={reportCallback('新群主')}
        onChangeGroupName={reportCallback('群名称')}
        onDismissGroup={() => navigator.close(route)}
      />
    </BasePage>
  )
}

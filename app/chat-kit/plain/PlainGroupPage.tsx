import { BasePage } from '../../core/pages/BasePage'
import { useRoute } from '../../core/pages/NavigatorView'
import { navigator } from '../../core/pages/navigator'
import { showTextToast } from '../../core/pages/toast'
import { KitGroupProfile } from '../group/KitGroupProfile'

/** For development: the page of a group. Toasts show the callbacks to the app. */
export function PlainGroupPage() {
  const route = useRoute<{ groupID: string }>()
  const tell =
    (what: string) =>
    (...values: unknown[]) =>
      showTextToast(`${what} ${JSON.stringify(values)}`)
  return (
    <BasePage title="群资料">
      <KitGroupProfile
        groupID={route.args.groupID}
        isGroupOwner
        canManageGroup
        canDeleteMember
        canTransferOwner
        canDismissGroup
        onClickMemberAvatar={(userID) => tell('成员')(userID)}
        onClickAddMember={(members) => tell('添加成员')(members.length)}
        onClickDeleteMember={tell('已移出')}
        onMuteAll={tell('全员禁言')}
        onClickMuteMember={tell('已禁言')}
        onClickCancelMuteMember={tell('已解除禁言')}
        onClickSetAdmin={tell('管理员')}
        onTransferOwner={tell('新群主')}
        onChangeGroupName={tell('群名称')}
        onDismissGroup={() => navigator.close(route)}
      />
    </BasePage>
  )
}

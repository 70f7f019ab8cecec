import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../../core/pages/BasePage'
import { useController } from '../../../../core/pages/NavigatorView'
import { SendButton } from '../../../../ui/buttons/SendButton'
import { bind } from '../../../../ui/fields/bind'
import { buildHeight60RowTextField } from '../../../../ui/forms/buildHeight60Row'
import { buildSwitchRow } from '../../../../ui/forms/buildSwitchRow'
import { buildCardRow, cardRow, RowCard, RowCards } from '../../../../ui/forms/RowCard'
import { AddChatController } from './AddChatController'

export const AddChatPage = observer(function AddChatPage() {
  const controller = useController(AddChatController)
  const { form } = controller
  return (
    <BasePage title="添加群聊" bottom={<SendButton text="确定" send={controller.confirm} />}>
      <RowCards>
        <RowCard>{buildHeight60RowTextField('群名称', { hintText: '请输入群名称', style: cardRow, ...bind(form, 'groupName') })}</RowCard>
        <RowCard>
          {buildSwitchRow('直播群', form.isAVChatRoom, (isOn) => {
            form.isAVChatRoom = isOn
          })}
        </RowCard>
        <RowCard>
          {buildCardRow('群类型', { subWidget: form.groupType?.dictLabel ?? '请选择群类型', onTap: controller.chooseGroupType })}
        </RowCard>
        {!form.isAVChatRoom && (
          <>
            <RowCard>
              {buildSwitchRow('支持邀请入群', form.canInvite, controller.setCanInvite)}
              {buildSwitchRow('邀请入群需要审批', form.isInviteAudit, controller.setIsInviteAudit)}
            </RowCard>
            <RowCard>
              {buildSwitchRow('支持申请入群', form.canApply, controller.setCanApply)}
              {buildSwitchRow('申请入群需要审批', form.isApplyAudit, controller.setIsApplyAudit)}
            </RowCard>
            <RowCard>
              {buildSwitchRow('是否需要漫游消息', form.isCheckWanderMsg, (isOn) => {
                form.isCheckWanderMsg = isOn
              })}
            </RowCard>
          </>
        )}
      </RowCards>
    </BasePage>
  )
})

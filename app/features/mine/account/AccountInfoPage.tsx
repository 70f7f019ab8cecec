import { observer } from 'mobx-react-lite'
import { StorageManager } from '../../../core/account/StorageManager'
import { timeText } from '../../../core/helpers/timeText'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { SendButton } from '../../../ui/buttons/SendButton'
import { bind } from '../../../ui/fields/bind'
import { buildHeight60RowTextField } from '../../../ui/forms/buildHeight60Row'
import { CardRow, cardRowSize, RowCard, RowCards } from '../../../ui/forms/RowCard'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { AccountInfoController } from './AccountInfoController'

export const AccountInfoPage = observer(function AccountInfoPage() {
  const controller = useController(AccountInfoController)
  const { args: userInfo, pickedAvatarFile, avatarUrl, pickAvatar, updateUserInfo } = controller
  const avatar = <QLYNetworkImage url={pickedAvatarFile ?? avatarUrl} width={60.5} height={60.5} borderRadius="var(--radius)" isHeadImg />
  return (
    <BasePage title="账号信息" right={<SendButton text="保存" send={updateUserInfo} inTitleBar />}>
      <RowCards>
        <RowCard>
          <CardRow title="头像" subWidget={avatar} onTap={pickAvatar} height={84} />
          {buildHeight60RowTextField('名称', { ...bind(controller, 'name'), style: cardRowSize })}
          <CardRow title="手机号" subWidget={StorageManager.userLoginEntity?.phoneNumber} />
          <CardRow title="所属角色" subWidget={controller.roleName} />
          <CardRow title="创建时间" subWidget={timeText(userInfo?.createTime)} />
        </RowCard>
      </RowCards>
    </BasePage>
  )
})

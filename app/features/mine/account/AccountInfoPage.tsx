import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/BasePage'
import { useController, useRoute } from '../../../core/NavigatorView'
import { navigator } from '../../../core/navigator'
import { StorageManager } from '../../../core/StorageManager'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { bind } from '../../../ui/fields/bind'
import { buildHeight60RowTextField } from '../../../ui/forms/buildHeight60Row'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { buildCardRow, cardRow, RowCard } from '../RowCard'
import { AccountInfoController } from './AccountInfoController'
import styles from './AccountInfoPage.module.css'

export const AccountInfoPage = observer(function AccountInfoPage() {
  const route = useRoute()
  const controller = useController(AccountInfoController)
  const { args: userInfo, pickedAvatarFile, avatarUrl, pickAvatar, updateUserInfo } = controller
  const save = async () => {
    if (await updateUserInfo()) navigator.close(route, true)
  }
  const picture = <QLYNetworkImage url={pickedAvatarFile ?? avatarUrl} width={60.5} height={60.5} borderRadius="var(--radius)" isHeadImg />
  return (
    <BasePage title="账号信息" right={<CustomButton text="保存" onTap={save} className={styles.save} />}>
      <div className={styles.page}>
        <RowCard>
          {buildCardRow('头像', { subWidget: picture, onTap: pickAvatar, height: 84 })}
          {buildHeight60RowTextField('名称', { ...bind(controller, 'name'), style: cardRow })}
          {buildCardRow('手机号', { subWidget: StorageManager.userLoginEntity?.phoneNumber })}
          {buildCardRow('所属角色', { subWidget: controller.roleName })}
          {buildCardRow('创建时间', { subWidget: userInfo?.createTime })}
        </RowCard>
      </div>
    </BasePage>
  )
})

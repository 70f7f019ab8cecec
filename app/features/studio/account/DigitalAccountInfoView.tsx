import { observer } from 'mobx-react-lite'
import EditIcon from '~icons/ph/pencil-simple'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { TapButton } from '../../../ui/buttons/TapButton'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { DigitalAccountInfoController } from './DigitalAccountInfoController'
import styles from './DigitalAccountInfoView.module.css'

export const DigitalAccountInfoView = observer(function DigitalAccountInfoView() {
  const { avatar, selectPhoto } = useController(DigitalAccountInfoController)
  return (
    <BasePage title="个人信息">
      <TapButton className={styles.photo} onTap={selectPhoto}>
        <QLYNetworkImage url={avatar} width={96} height={96} shape="circle" isHeadImg />
        <span>
          <EditIcon />
          更换头像
        </span>
      </TapButton>
    </BasePage>
  )
})

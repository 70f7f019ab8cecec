import { observer } from 'mobx-react-lite'
import ClearIcon from '~icons/ph/x-circle-fill'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { SendButton } from '../../../ui/buttons/SendButton'
import { bind } from '../../../ui/fields/bind'
import { CustomTextField } from '../../../ui/fields/CustomTextField'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { GroupRemarkController } from './GroupRemarkController'
import styles from './GroupRemarkPage.module.css'

export const GroupRemarkPage = observer(function GroupRemarkPage() {
  const { args: group, form, addRemark } = useController(GroupRemarkController)
  const clear = form.remark && (
    <button
      type="button"
      className={styles.clear}
      aria-label="清空"
      onClick={() => {
        form.remark = ''
      }}
    >
      <ClearIcon />
    </button>
  )
  return (
    <BasePage title="群备注" background="white">
      <div className={styles.content}>
        <h2>备注</h2>
        <p>群聊的备注仅服务人员可见</p>
        <div className={styles.remark}>
          <QLYNetworkImage url={group?.faceUrl} width={30} height={30} borderRadius={4} />
          <CustomTextField filled height={42} keyboardType="text" hintText="备注" suffix={clear} {...bind(form, 'remark')} />
        </div>
        <div className={styles.sure}>
          <SendButton text="确定" send={addRemark} isWide />
        </div>
      </div>
    </BasePage>
  )
})

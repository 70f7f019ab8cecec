import { useController } from '../../../core/pages/NavigatorView'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import EmptyFolder from '../../../ui/pictures/EmptyFolder'
import { LegalDepartmentController } from './LegalDepartmentController'
import styles from './NoConversations.module.css'

export function NoConversations() {
  const { openAllGroups } = useController(LegalDepartmentController)
  return (
    <div className={styles.empty}>
      <EmptyFolder />
      若无相关会话，可点击所有群聊搜索
      <CustomButton text="查看所有群聊" className={styles.button} onTap={openAllGroups} />
    </div>
  )
}

import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import ArrowIcon from '~icons/ph/caret-right'
import { showErrorToast } from '../../../core/pages/toast'
import { ConversationType, Role } from '../../../platform/chat'
import { TapButton } from '../../../ui/buttons/TapButton'
import { showInputDialog } from '../../../ui/dialogs/showInputDialog'
import { bind } from '../../../ui/fields/bind'
import { showActionSheet } from '../../../ui/sheets/showActionSheet'
import { isWide } from '../../core/wideLayout'
import { Avatar } from '../../widgets/Avatar'
import type { GroupPageProps } from '../GroupHost'
import styles from './GroupProfileDetailCard.module.css'

const action = '修改群名称'

/** The name and picture of a group. Its owner and administrators can change the name. */
export const GroupProfileDetailCard = observer(function GroupProfileDetailCard({ group, host }: GroupPageProps) {
  const { groupID, groupName, faceUrl, role } = group.groupInfo!
  const rename = async () => {
    if (!isWide && !(await showActionSheet({ rename: action }))) return
    const currentName = group.groupInfo!.groupName
    const form = observable({ name: currentName })
    await showInputDialog(bind(form, 'name'), {
      title: action,
      cancelText: '取消',
      sureText: '确定',
      isBoxed: true,
      closing: 'guarded',
      async onSure() {
        const name = form.name.trim()
        if (!name) return showErrorToast('请输入群名称')
        if (name === currentName) return true // saving the same name would notify every member
        const isDone = await group.setGroupName(name)
        if (isDone) host.onChangeGroupName?.(name)
        return isDone
      },
    })
  }
  const canEdit = role >= Role.administrator
  const content = (
    <>
      <Avatar faceUrl={faceUrl} type={ConversationType.group} size={60} />
      <span className={styles.texts}>
        <strong>{groupName || groupID}</strong>
        <span>ID: {groupID}</span>
      </span>
      {canEdit && <ArrowIcon className={styles.arrow} />}
    </>
  )
  if (!canEdit) return <div className={styles.card}>{content}</div>
  return (
    <TapButton className={styles.card} aria-label={action} onTap={rename}>
      {content}
    </TapButton>
  )
})

import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { BasePage } from '../../../core/pages/BasePage'
import { navigator } from '../../../core/pages/navigator'
import { TapButton } from '../../../ui/buttons/TapButton'
import { FieldFrame } from '../../../ui/fields/FieldFrame'
import type { KitGroup } from '../../models/KitGroup'
import { NoticeInput, noNoticeText, saveNotice } from './NoticeInput'
import styles from './showGroupNotification.module.css'

/** Lets the user write the group's notice. */
export const showGroupNotification = (group: KitGroup) =>
  navigator.show(<GroupProfileNotificationPage group={group} />, { name: '/groupNotification' })

const GroupProfileNotificationPage = observer(function GroupProfileNotificationPage({ group }: { group: KitGroup }) {
  const [isEditing, setIsEditing] = useState(true)
  const save = async () => {
    if (await saveNotice(group)) setIsEditing(false)
  }
  return (
    <BasePage
      title="群公告"
      background="white"
      right={
        <TapButton className={styles.button} onTap={isEditing ? save : () => setIsEditing(true)}>
          {isEditing ? '完成' : '编辑'}
        </TapButton>
      }
    >
      <FieldFrame className={styles.paper}>
        {isEditing ? (
          <NoticeInput group={group} maxLines={100} />
        ) : (
          <p className={styles.text}>{group.groupInfo?.notification || noNoticeText}</p>
        )}
      </FieldFrame>
    </BasePage>
  )
})

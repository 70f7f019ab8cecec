import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import ArrowIcon from '~icons/ph/caret-right'
import { Role } from '../../../platform/chat'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { isWide } from '../../core/wideLayout'
import type { KitGroup } from '../../models/KitGroup'
import styles from './GroupProfileNotification.module.css'
import { NoticeInput, noNoticeText, saveNotice } from './NoticeInput'
import { showGroupNotification } from './showGroupNotification'

/** The notice of a group. Its owner and administrators can edit it: on its own page, or in place in the wide layout. */
export const GroupProfileNotification = observer(function GroupProfileNotification({ group }: { group: KitGroup }) {
  const [isEditing, setIsEditing] = useState(false)
  const { notification, role } = group.groupInfo!
  const canEdit = role >= Role.administrator
  const openEditor = () => {
    if (!isWide) showGroupNotification(group)
    else setIsEditing(!isEditing)
  }
  const save = async () => {
    if (await saveNotice(group)) setIsEditing(false)
  }
  const content = (
    <>
      <span className={styles.title}>
        群公告
        {canEdit && <ArrowIcon className={styles.arrow} data-open={isEditing || undefined} />}
      </span>
      {!isEditing && <span className={styles.text}>{notification || noNoticeText}</span>}
    </>
  )
  if (!canEdit) return <div className={styles.notice}>{content}</div>
  return (
    <div>
      <button type="button" className={styles.notice} onClick={openEditor}>
        {content}
      </button>
      {isEditing && (
        <div className={styles.editor}>
          <NoticeInput group={group} maxLines={6} />
          <CustomButton text="保存" className={styles.save} onTap={save} />
        </div>
      )}
    </div>
  )
})

import { observer } from 'mobx-react-lite'
import { Input } from '../../../ui/fields/Input'
import type { KitGroup } from '../../models/KitGroup'

export const noNotice = '暂无群公告'

/** Saves what was written, if anything was. */
export const saveNotice = async ({ writtenNotice, setGroupNotification }: KitGroup) =>
  writtenNotice === null || setGroupNotification(writtenNotice)

/** What is to be the group's notice. It is there again for whoever leaves without saving it. */
export const NoticeInput = observer(({ group, maxLines }: { group: KitGroup; maxLines: number }) => {
  const present = group.groupInfo?.notification ?? ''
  return (
    <Input
      aria-label="群公告"
      hintText="请输入群公告"
      value={group.writtenNotice ?? present}
      onChange={(text) => {
        group.writtenNotice = text === present ? null : text
      }}
      maxLines={maxLines}
      autoFocus
    />
  )
})

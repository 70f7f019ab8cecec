import { observer } from 'mobx-react-lite'
import { chat } from '../../../platform/chat'
import { SharedText } from '../../../ui/dialogs/SharedText'
import { Input } from '../../../ui/fields/Input'
import { succeeded } from '../../core/responses'
import type { KitGroup } from '../../models/KitGroup'

export const noNoticeText = '暂无群公告'

const createSharedNotice = (group: KitGroup) =>
  new SharedText(
    async () => {
      // Offline, `loadGroupInfo` would return old data, and the notice would be sent later without a check.
      if (!succeeded(await chat.getServerTime())) return undefined
      await group.loadGroupInfo()
      return group.hasFailed ? undefined : group.groupInfo
    },
    ({ notification }) => notification,
  )

/** Saves the written notice, if any. If another user has changed the notice meanwhile, asks for confirmation. */
export async function saveNotice(group: KitGroup): Promise<boolean> {
  const { writtenNotice, noticeBefore } = group
  if (writtenNotice === null) return true
  if (!(await createSharedNotice(group).replacing(noticeBefore, writtenNotice).confirm())) return false
  const isSaved = await group.setGroupNotification(writtenNotice)
  if (isSaved) group.noticeBefore = writtenNotice
  return isSaved
}

/** The editor for the notice of a group. It keeps unsaved text when the user leaves. */
export const NoticeInput = observer(({ group, maxLines }: { group: KitGroup; maxLines: number }) => {
  const currentNotice = group.groupInfo?.notification ?? ''
  return (
    <Input
      aria-label="群公告"
      hintText="请输入群公告"
      value={group.writtenNotice ?? currentNotice}
      onChange={(text) => {
        if (group.writtenNotice === null) group.noticeBefore = currentNotice
        group.writtenNotice = text === currentNotice ? null : text
      }}
      maxLines={maxLines}
      autoFocus
    />
  )
})

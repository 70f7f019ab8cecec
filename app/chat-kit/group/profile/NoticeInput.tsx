import { observer } from 'mobx-react-lite'
import { mayReplace } from '../../../ui/dialogs/mayReplace'
import { Input } from '../../../ui/fields/Input'
import type { KitGroup } from '../../models/KitGroup'

export const noNotice = '暂无群公告'

/** Saves what was written, if anything was. Where somebody else has changed the notice meanwhile, the user decides. */
export async function saveNotice(group: KitGroup): Promise<boolean> {
  await group.loadGroupInfo()
  const { writtenNotice, noticeBefore } = group
  if (writtenNotice === null) return true
  const present = group.groupInfo!.notification
  if (!(await mayReplace({ before: noticeBefore, written: writtenNotice, present }))) return false
  const isSaved = await group.setGroupNotification(writtenNotice)
  if (isSaved) group.noticeBefore = writtenNotice
  return isSaved
}

/** What is to be the group's notice. It is there again for whoever leaves without saving it. */
export const NoticeInput = observer(({ group, maxLines }: { group: KitGroup; maxLines: number }) => {
  const present = group.groupInfo?.notification ?? ''
  return (
    <Input
      aria-label="群公告"
      hintText="请输入群公告"
      value={group.writtenNotice ?? present}
      onChange={(text) => {
        if (group.writtenNotice === null) group.noticeBefore = present
        group.writtenNotice = text === present ? null : text
      }}
      maxLines={maxLines}
      autoFocus
    />
  )
})

import { observer } from 'mobx-react-lite'
import { chat, type Group } from '../../../platform/chat'
import { mayReplace } from '../../../ui/dialogs/mayReplace'
import { Input } from '../../../ui/fields/Input'
import { accepted } from '../../core/answers'
import type { KitGroup } from '../../models/KitGroup'

export const noNotice = '暂无群公告'

/** Saves what was written, if anything was. Where somebody else has changed the notice meanwhile, the user decides. */
export async function saveNotice(group: KitGroup): Promise<boolean> {
  const { writtenNotice, noticeBefore } = group
  if (writtenNotice === null) return true
  const read = async () => {
    // Without a line the phone would tell what it knows, and the notice go out once there is one.
    if (!accepted(await chat.getServerTime())) return false
    await group.loadGroupInfo()
    return group.groupInfo!
  }
  const textOf = ({ notification }: Group) => notification
  if (!(await mayReplace({ before: noticeBefore, written: writtenNotice, read, textOf }))) return false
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

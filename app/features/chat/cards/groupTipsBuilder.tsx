import type { ReactNode } from 'react'
import { GroupChangeType, GroupTip, type Message } from '../../../platform/chat'
import { noRoom } from './noRoom'
import styles from './tips/tips.module.css'

/** The back end changes a group's picture or name together with data of its own: what the members read of it. */
const changeTexts = new Map<number | undefined, string>([
  [GroupChangeType.avatar, '修改了群信息'],
  [GroupChangeType.name, '修改了群名称'],
])

/** Who was removed from a group is not told there. The kit draws all other tips. */
export function groupTipsBuilder({ groupTipsElem }: Message): ReactNode {
  if (groupTipsElem?.type === GroupTip.kicked) return noRoom
  if (groupTipsElem?.type !== GroupTip.groupChanged) return null
  const { groupChanges, opMember } = groupTipsElem
  const isWithData = groupChanges.length > 1 && groupChanges.at(-1)!.type === GroupChangeType.customField
  const text = isWithData && changeTexts.get(groupChanges[0]!.type)
  return text ? <p className={styles.group}>{`${opMember?.nickName || 'Quillory'}${text}`}</p> : null
}

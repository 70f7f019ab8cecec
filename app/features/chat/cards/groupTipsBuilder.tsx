import type { ReactNode } from 'react'
import { GroupChangeType, GroupTip, type Message } from '../../../platform/chat'
import { hiddenRow } from './hiddenRow'
import styles from './tips/tips.module.css'

/** Texts for changes by the back end, which always changes a custom field together with the group's picture or name. */
const changeTexts = new Map<number | undefined, string>([
  [GroupChangeType.avatar, '修改了群信息'],
  [GroupChangeType.name, '修改了群名称'],
])

/** Hides tips about removed members, and rewords changes by the back end. The chat kit draws all other tips. */
export function groupTipsBuilder({ groupTipsElem }: Message): ReactNode {
  if (groupTipsElem?.type === GroupTip.kicked) return hiddenRow
  if (groupTipsElem?.type !== GroupTip.groupChanged) return null
  const { groupChanges, opMember } = groupTipsElem
  const isFromBackEnd = groupChanges.length > 1 && groupChanges.at(-1)!.type === GroupChangeType.customField
  const text = isFromBackEnd && changeTexts.get(groupChanges[0]!.type)
  return text ? <p className={styles.group}>{`${opMember?.nickName || 'Quillory'}${text}`}</p> : null
}

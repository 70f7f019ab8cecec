import { useEffect, useRef } from 'react'
import { Virtualizer, type VirtualizerHandle } from 'virtua'
import { everyoneUserID, type Member, Role } from '../../../platform/chat'
import { Avatar } from '../../widgets/Avatar'
import styles from './AtMemberPanel.module.css'
import { nameInMentions } from './mentions'

interface AtMemberPanelProps {
  members: Member[]
  activeAtIndex: number
  /** Distance of the "@" from the left edge of the text field. */
  left: number
  onChoose: (member: Member) => void
}

/** On wide screens: the members that match the name being typed after "@". */
export function AtMemberPanel({ members, activeAtIndex, left, onChoose }: AtMemberPanelProps) {
  const list = useRef<VirtualizerHandle>(null)
  useEffect(() => void list.current!.scrollToIndex(activeAtIndex, { align: 'nearest' }), [activeAtIndex])
  return (
    <div className={styles.panel} style={{ left }} role="listbox" aria-label="选择提醒人">
      <Virtualizer ref={list} data={members}>
        {(member, index) => (
          <button
            key={member.userID}
            type="button"
            role="option"
            aria-selected={index === activeAtIndex}
            data-leads={member.role >= Role.administrator || undefined}
            onMouseDown={(event) => event.preventDefault()}
            onClick={() => onChoose(member)}
          >
            <Avatar faceUrl={member.faceUrl} size={24} />
            <span>{nameInMentions(member) + (member.userID === everyoneUserID ? `(${members.length - 1})` : '')}</span>
          </button>
        )}
      </Virtualizer>
    </div>
  )
}

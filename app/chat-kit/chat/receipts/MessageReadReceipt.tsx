import { useState } from 'react'
import { PagedList } from '../../../core/lists/PagedList'
import { chat, ElemType, type Member, type Message } from '../../../platform/chat'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { getDisplayName, nameOutsideGroup } from '../../core/displayName'
import { toPageResponse } from '../../core/responses'
import { getTimeForMessage } from '../../core/timeTexts'
import { isWide } from '../../core/wideLayout'
import { EmojiText } from '../../emoji/EmojiText'
import { PersonRow } from '../../widgets/PersonRow'
import { useChat } from '../ChatContext'
import styles from './MessageReadReceipt.module.css'

export interface MessageReadReceiptProps {
  message: Message
  /** How many members had read the message, and how many had not, when the user opened this view. */
  readCount: number
  unreadCount: number
}

const pageSize = 100

function createMemberList(msgID: string, filter: 'read' | 'unread') {
  let nextSeq = 0
  return new PagedList<Member, { members: Member[]; nextSeq: number; isFinished: boolean }>(
    pageSize,
    async ({ pageNum }) => {
      const page = await toPageResponse(chat.getGroupReadMembers(msgID, filter, pageNum === 1 ? 0 : nextSeq, pageSize))
      nextSeq = page.result?.nextSeq ?? nextSeq
      return page
    },
    { getRows: ({ members }) => members, hasMore: ({ isFinished }) => !isFinished },
  )
}

/** A message to a group, with the members who have read it in one tab and the others in a second one. */
export function MessageReadReceipt({ message, readCount, unreadCount }: MessageReadReceiptProps) {
  const { msgID } = message
  const [selected, setSelected] = useState<'read' | 'unread'>('read')
  const [lists] = useState(() => ({ read: createMemberList(msgID, 'read'), unread: createMemberList(msgID, 'unread') }))
  const tabs = [
    { filter: 'read', text: `${readCount}人已读` },
    { filter: 'unread', text: `${unreadCount}人未读` },
  ] as const
  return (
    <div className={styles.whole} data-wide={isWide || undefined}>
      <header className={styles.message}>
        <p>
          {getDisplayName(message)} <time>{getTimeForMessage(message.timestamp)}</time>
        </p>
        <Content message={message} />
      </header>
      <div className={styles.tabs} role="tablist">
        {tabs.map(({ filter, text }) => (
          <button key={filter} type="button" role="tab" aria-selected={filter === selected} onClick={() => setSelected(filter)}>
            {text}
          </button>
        ))}
      </div>
      {tabs.map(({ filter }) => (
        <div key={filter} className={styles.members} hidden={filter !== selected}>
          <RefreshableList
            list={lists[filter]}
            rowKey={({ userID }) => userID}
            row={(member) => <Reader member={member} />}
            empty={null}
            enablePullDown={false}
          />
        </div>
      ))}
    </div>
  )
}

function Content({ message }: { message: Message }) {
  const { MessageElement } = useChat()
  if (message.textElem) return <EmojiText text={message.textElem.text} />
  return message.elemType === ElemType.custom ? '[自定义]' : <MessageElement message={message} />
}

function Reader({ member }: { member: Member }) {
  const { host } = useChat()
  return <PersonRow faceUrl={member.faceUrl} name={nameOutsideGroup(member)} onTap={() => host.onTapAvatar?.(member.userID)} />
}

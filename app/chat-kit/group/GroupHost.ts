import type { ReactNode } from 'react'
import type { Member } from '../../platform/chat'
import type { KitGroup } from '../models/KitGroup'

/** Data about a group member that the app has, but not the chat service. */
export interface MemberFacts {
  /** The user id in the chat service. */
  userImNo?: string
  /** What the member is to the company, such as 法务 or 会员. */
  ruleName?: string
  mobile?: string
  cityAgentName?: string
}

/** What the app adds to the pages of a group: data about members, permissions, and callbacks for changes. */
export interface GroupHost {
  qlyMemberList?: MemberFacts[]
  searchMessage?: ReactNode
  isGroupOwner?: boolean
  canManageGroup?: boolean
  canDeleteMember?: boolean
  canTransferOwner?: boolean
  canDismissGroup?: boolean
  onClickMemberAvatar?: (userID: string, position?: { x: number; y: number }) => void
  /** Called when the user wants to add members. In the wide layout, the chat kit opens a window of its own instead. */
  onClickAddMember?: (members: Member[]) => void
  onClickDeleteMember?: (userIDs: string[]) => void
  onMuteAll?: (isMuted: boolean) => void
  onClickMuteMember?: (userID: string) => void
  onClickCancelMuteMember?: (userID: string) => void
  onClickSetAdmin?: (userID: string, isAdmin: boolean) => void
  onTransferOwner?: (userID: string) => void
  onChangeGroupName?: (name: string) => void
  onDismissGroup?: () => void
}

export interface GroupPageProps {
  group: KitGroup
  host: GroupHost
}

import type { ReactNode } from 'react'
import type { Member } from '../../platform/chat'
import type { KitGroup } from '../models/KitGroup'

/** What the app knows of a member. */
export interface MemberFacts {
  /** The account in the chat service. */
  userImNo?: string
  ruleName?: string
  mobile?: string
  cityAgentName?: string
}

/** What the app adds to the pages of a group: what it knows, what its user may do, and whom to tell what was done. */
export interface GroupHost {
  qlyMemberList?: MemberFacts[]
  searchMessage?: ReactNode
  isGroupOwner?: boolean
  canManageGroup?: boolean
  canDeleteMember?: boolean
  canTransferOwner?: boolean
  canDismissGroup?: boolean
  onClickMemberAvatar?: (userID: string, at?: { x: number; y: number }) => void
  /** On phones the app lets the user choose whom to add. */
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

/** What each part of these pages is given. */
export interface GroupPart {
  group: KitGroup
  host: GroupHost
}

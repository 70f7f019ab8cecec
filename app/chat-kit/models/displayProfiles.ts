import { reaction } from 'mobx'
import type { Message } from '../../platform/chat'
import { account } from '../core/account'
import { friends } from './KitFriendshipViewModel'

/** The names and the picture of a user. */
export type DisplayProfile = Pick<Message, 'nickName' | 'friendRemark' | 'faceUrl'> & { nameCard?: string }

/** Calls `take` whenever a name or picture of the account or its friends may have changed. `looks` has all of them, by user id. */
export function watchProfiles(take: (looks: Map<string, DisplayProfile>) => void) {
  reaction(() => {
    const known = new Map<string, DisplayProfile>()
    for (const { userID, friendRemark, profile } of friends.friendList)
      known.set(userID, { nickName: profile.nickName, friendRemark, faceUrl: profile.faceUrl })
    const { self } = account
    if (self) known.set(self.userID, { nickName: self.nickName, friendRemark: '', faceUrl: self.faceUrl })
    return known
  }, take)
}

export const hasProfileChanged = (shown: DisplayProfile, now: DisplayProfile) =>
  Object.entries(now).some(([name, value]) => shown[name as keyof DisplayProfile] !== value)

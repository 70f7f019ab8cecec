import { reaction } from 'mobx'
import type { Message } from '../../platform/chat'
import { account } from '../core/account'
import { friends } from './KitFriendshipViewModel'

/** The names and the picture of a user. */
export type DisplayProfile = Pick<Message, 'nickName' | 'friendRemark' | 'faceUrl'> & { nameCard?: string }

/** Calls `onChange` whenever a name or picture of the account or its friends may have changed. `profiles` has all of them, by user id. */
export function watchProfiles(onChange: (profiles: Map<string, DisplayProfile>) => void) {
  reaction(() => {
    const profiles = new Map<string, DisplayProfile>()
    for (const { userID, friendRemark, profile } of friends.friendList)
      profiles.set(userID, { nickName: profile.nickName, friendRemark, faceUrl: profile.faceUrl })
    const { self } = account
    if (self) profiles.set(self.userID, { nickName: self.nickName, friendRemark: '', faceUrl: self.faceUrl })
    return profiles
  }, onChange)
}

export const hasProfileChanged = (oldProfile: DisplayProfile, newProfile: DisplayProfile) =>
  Object.entries(newProfile).some(([name, value]) => oldProfile[name as keyof DisplayProfile] !== value)

import { reaction } from 'mobx'
import type { Message } from '../../platform/chat'
import { account } from '../core/account'
import { friends } from './KitFriendshipViewModel'

/** What somebody is called, and how they look. */
export type Looks = Pick<Message, 'nickName' | 'friendRemark' | 'faceUrl'> & { nameCard?: string }

/** Hands over, by their ids, those whom the account knows, and itself, whenever one of them may have changed. */
export function followLooks(take: (looks: Map<string, Looks>) => void) {
  reaction(() => {
    const known = new Map<string, Looks>()
    for (const { userID, friendRemark, profile } of friends.friendList)
      known.set(userID, { nickName: profile.nickName, friendRemark, faceUrl: profile.faceUrl })
    const { self } = account
    if (self) known.set(self.userID, { nickName: self.nickName, friendRemark: '', faceUrl: self.faceUrl })
    return known
  }, take)
}

export const isChanged = (shown: Looks, now: Looks) => Object.entries(now).some(([name, value]) => shown[name as keyof Looks] !== value)

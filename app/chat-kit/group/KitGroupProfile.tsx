import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useLayoutEffect, useState } from 'react'
import { Role } from '../../platform/chat'
import { RowCard, RowCards } from '../../ui/forms/RowCard'
import { NoDataWidget } from '../../ui/lists/NoDataWidget'
import { Skeleton } from '../../ui/lists/Skeleton'
import { usePinyin } from '../../ui/lists/sections'
import { TryAgain } from '../../ui/lists/TryAgain'
import { groups } from '../models/groups'
import type { GroupHost } from './GroupHost'
import { GroupProfileGroupManage } from './management/GroupProfileGroupManage'
import { GroupMemberTile } from './profile/GroupMemberTile'
import { GroupProfileButtonArea } from './profile/GroupProfileButtonArea'
import { GroupProfileDetailCard } from './profile/GroupProfileDetailCard'
import { GroupProfileNameCard } from './profile/GroupProfileNameCard'
import { GroupProfileNotification } from './profile/GroupProfileNotification'
import { GroupMessageDisturb, GroupPinConversation, GroupProfileAddOpt, GroupProfileType } from './profile/groupRows'

interface KitGroupProfileProps extends GroupHost {
  groupID: string
}

const typesWithoutJoinRequests = ['Work', 'Meeting', 'AVChatRoom']

/** Returns one observable object with the current props, because pages that are opened from this one must follow changes too. */
function useObservableHost(props: GroupHost): GroupHost {
  const [host] = useState(() => observable(props, {}, { deep: false }))
  useLayoutEffect(() => void Object.assign(host, props))
  return host
}

/** The page of a group, with its data and the settings that the user's role allows. */
export const KitGroupProfile = observer(function KitGroupProfile({ groupID, ...hostProps }: KitGroupProfileProps) {
  const group = groups.of(groupID)
  const host = useObservableHost(hostProps)
  usePinyin() // loads pinyin in advance, so that the member list opens at once
  useEffect(() => {
    void group.load()
    void group.loadMembers()
    void group.loadConversation()
  }, [group])

  const { groupInfo, isGroupExist, isNotAMember } = group
  if (!isGroupExist) return <NoDataWidget text="群组不存在或已解散" />
  if (isNotAMember) return <NoDataWidget text="您不是群成员" />
  if (!groupInfo) return group.hasFailed ? <TryAgain onTap={group.load} /> : <Skeleton />
  const isManager = groupInfo.role >= Role.administrator
  const pageProps = { group, host }
  return (
    <RowCards key={groupID}>
      <RowCard>
        <GroupProfileDetailCard {...pageProps} />
      </RowCard>
      <RowCard>
        <GroupMemberTile {...pageProps} />
      </RowCard>
      {host.searchMessage}
      <RowCard>
        <GroupProfileNotification group={group} />
        {isManager && <GroupProfileGroupManage {...pageProps} />}
        {isManager && !typesWithoutJoinRequests.includes(groupInfo.groupType) && <GroupProfileAddOpt group={group} />}
        <GroupProfileType group={group} />
      </RowCard>
      <RowCard>
        <GroupPinConversation group={group} />
        <GroupMessageDisturb group={group} />
      </RowCard>
      <RowCard>
        <GroupProfileNameCard group={group} />
      </RowCard>
      <RowCard>
        <GroupProfileButtonArea {...pageProps} />
      </RowCard>
    </RowCards>
  )
})

import { computed, observableShallow } from 'mobx'
import { account } from '../../../chat-kit/core/account'
import { dataOf } from '../../../chat-kit/core/responses'
import { type Application, chat, HandleStatus } from '../../../platform/chat'
import { GroupMemberJoined } from '../../../services/chat/newMessages'

/** The chat service reports an application a moment before it appears in the list. */
const listDelayMs = 3000

/** Pending applications to join the groups that the user manages. */
class JoinApplications {
  @observableShallow accessor waiting: Application[] = []

  constructor() {
    account.onChange(() => {
      this.waiting = []
      void this.load()
    })
    chat.onGroups({
      joinRequest: () => setTimeout(this.load, listDelayMs),
      membersInvited: () => void this.load(),
      membersKicked: () => void this.load(),
      dismissed: () => void this.load(),
    })
    chat.onConversations({ syncFinished: () => void this.load() })
    GroupMemberJoined.on(() => void this.load())
  }

  @computed private get byGroup(): Map<string, Application[]> {
    return Map.groupBy(this.waiting, ({ groupID }) => groupID)
  }

  of = (groupID: string): Application[] => this.byGroup.get(groupID) ?? []

  /** Removes a person's applications after the user's decision, without waiting for the chat service. */
  settle(groupID: string, userID: string) {
    this.waiting = this.waiting.filter((application) => application.groupID !== groupID || application.toUser !== userID)
  }

  load = async () => {
    const { userID } = account
    if (!userID) return
    const applications = await dataOf(chat.getGroupApplicationList())
    if (applications && userID === account.userID)
      this.waiting = applications.filter(({ handleStatus }) => handleStatus === HandleStatus.open)
  }
}
export const joinApplications = new JoinApplications()

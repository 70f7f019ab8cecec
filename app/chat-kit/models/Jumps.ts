import { observable, observableRef } from 'mobx'
import { debounce } from '../../core/helpers/debounce'
import { showTextToast } from '../../core/pages/toast'
import type { Conversation } from '../../platform/chat'
import { account } from '../core/account'
import { abstractOf, type MessageReply } from './customData'
import type { History } from './History'
import { chatGlobalModel } from './KitChatGlobalModel'
import type { ReadMarks } from './ReadMarks'

/** As long as a found message blinks. */
const lightMs = 2100
/** So many unread messages are more than a look at the newest ones shows. */
const manyUnread = 20

/** The ways through an open chat to what is out of sight. */
export class Jumps {
  /** The message that the list brings into sight and lights up. */
  @observable accessor jumpMsgID = ''
  /** What follows this message was unread when the user asked for it. */
  @observable accessor lastReadID = ''
  /** Where the user is mentioned in what was unread, as far as it has not been seen since. */
  @observableRef accessor mentions: Conversation['groupAtInfoList'] = []
  /** How many messages waited when the chat was opened, if they were many, until the user has been at the first of them, or beyond. */
  @observable accessor unreadCount = 0
  /** The number of the message that was the newest then. */
  private readonly newestSeq: number = 0
  private ways = 0

  constructor(
    { groupAtInfoList, unreadCount, lastMessage }: Conversation,
    private readonly history: History,
    private readonly readMarks: ReadMarks,
  ) {
    // The app comes back to a chat as it was when it was opened: the user has been there since.
    if (!account.userID) return
    this.mentions = groupAtInfoList
    // What has not reached the service has no number.
    if (lastMessage?.seq && unreadCount > manyUnread) this.unreadCount = unreadCount
    this.newestSeq = Number(lastMessage?.seq)
  }

  /** Brings a message into sight, from wherever it stands, and lights it up. Answers false where it is worth another attempt. */
  toMessage = async ({ msgID, seq }: { msgID: string; seq?: string }): Promise<boolean> => {
    const { history } = this
    const isWanted = this.setOut()
    if (!history.ids.includes(msgID)) {
      const place = Number(seq) || (await history.placeOf(msgID))
      const found = place && (await history.loadAround(place))
      if (!isWanted()) return false
      if (!found || (msgID && !history.knownIDs.includes(msgID))) {
        showTextToast('无法定位到原消息')
        return !history.hasFailed
      }
      history.show(Number(found.seq))
      msgID ||= found.msgID
    }
    this.lightUp(msgID)
    return true
  }

  toQuoted = ({ messageID, messageAbstract }: MessageReply) =>
    this.toMessage({ msgID: messageID, seq: abstractOf({ messageAbstract })?.seq })

  toNextMention = async () => {
    const [next] = this.mentions
    if (!next) return
    const loadedID = this.history.ids.find((id) => chatGlobalModel.messages.get(id)?.seq === next.seq)
    if (await this.toMessage({ msgID: loadedID ?? '', seq: next.seq })) this.noteSeen(next.seq)
  }

  /** Goes to the first of the messages that waited when the chat was opened. */
  toUnread = async () => {
    const isWanted = this.setOut()
    const first = await this.history.loadUnread(this.unreadCount, this.newestSeq)
    if (!first || !isWanted()) return
    this.history.show(Number(first.seq))
    this.unreadCount = 0
    this.lastReadID = this.history.ids[this.history.ids.indexOf(first.msgID) - 1] ?? ''
    this.lightUp(first.msgID)
  }

  /** Back to the present. Answers whether the user is there. */
  toLatest = async (): Promise<boolean> => {
    const isThere = await this.history.showNewest(this.setOut())
    if (isThere) this.dim()
    if (isThere) this.readMarks.showLatestUnread()
    return isThere
  }

  /** Ends the light on a found message, and with it the hold that keeps it in sight. */
  dim = () => {
    this.jumpMsgID = ''
  }

  /** Whether the user is offered the way to the message with this number. */
  leadsTo = (seq: string) => this.mentions.some((mention) => mention.seq === seq) || (this.unreadCount > 0 && this.isAtUnread(seq))

  /** The message with this number has been on the screen. */
  noteSeen = (seq: string) => {
    this.mentions = this.mentions.filter((mention) => mention.seq !== seq)
    if (this.isAtUnread(seq)) this.unreadCount = 0
  }

  /** The answer tells later whether the user has gone nowhere else in the chat since. */
  setOut = (): (() => boolean) => {
    const way = ++this.ways
    return () => way === this.ways
  }

  /** Whoever sees the first unread message, or an older one, needs no way up to it any more. */
  private isAtUnread = (seq: string) => seq !== '' && Number(seq) <= this.newestSeq - this.unreadCount + 1

  private lightUp(msgID: string) {
    this.readMarks.position = 'inTwoScreen' // until the list tells where it has come to rest
    this.jumpMsgID = msgID
    this.dimLater()
  }

  private readonly dimLater = debounce(this.dim, lightMs)
}

import { observable, observableRef } from 'mobx'
import { debounce } from '../../core/helpers/debounce'
import { showTextToast } from '../../core/pages/toast'
import type { Conversation } from '../../platform/chat'
import { account } from '../core/account'
import { type MessageReply, readQuoteAbstract } from './customData'
import type { History } from './History'
import { chatGlobalModel } from './KitChatGlobalModel'
import type { ReadMarks } from './ReadMarks'

/** How long a message is highlighted after a jump. */
const highlightMs = 2100
/** A jump to the first unread message is offered only if more messages than this are unread. */
const maxUnreadWithoutJump = 20

/** Jumps to messages of an open chat that are out of sight: quoted ones, mentions, the first unread one and the newest. */
export class Jumps {
  /** The message that the list scrolls to and highlights. */
  @observable accessor jumpMsgID = ''
  /** The last message before the unread ones. Set by `toUnread`, so that the list shows a divider below it. */
  @observable accessor lastReadID = ''
  /** Mentions of the user or of everybody, in unread messages that have not been on the screen yet. */
  @observableRef accessor mentions: Conversation['groupAtInfoList'] = []
  /** The number of unread messages when the chat was opened, if above `maxUnreadWithoutJump`. 0 once the user has seen the first one. */
  @observable accessor unreadCount = 0
  /** The `seq` of the newest message when the chat was opened. */
  private readonly newestSeq: number = 0
  private jumpCount = 0

  constructor(
    { groupAtInfoList, unreadCount, lastMessage }: Conversation,
    private readonly history: History,
    private readonly readMarks: ReadMarks,
  ) {
    // Pages that are restored after a restart are created before an account is open. Their `conversation` is outdated: the user may
    // have read its unread messages and mentions since.
    if (!account.userID) return
    this.mentions = groupAtInfoList
    // An unsent message has no `seq`.
    if (lastMessage?.seq && unreadCount > maxUnreadWithoutJump) this.unreadCount = unreadCount
    this.newestSeq = Number(lastMessage?.seq)
  }

  /**
   * Jumps to a message, and loads it if necessary. Resolves to false if loading has failed or another jump has started, but to
   * true if the message no longer exists.
   */
  toMessage = async ({ msgID, seq }: { msgID: string; seq?: string }): Promise<boolean> => {
    const { history } = this
    const isLatestJump = this.startJump()
    if (!history.ids.includes(msgID)) {
      const targetSeq = Number(seq) || (await history.findSeq(msgID))
      const targetMessage = targetSeq && (await history.loadAround(targetSeq))
      if (!isLatestJump()) return false
      if (!targetMessage || (msgID && !history.knownIDs.includes(msgID))) {
        showTextToast('无法定位到原消息')
        return !history.hasFailed
      }
      history.show(Number(targetMessage.seq))
      msgID ||= targetMessage.msgID
    }
    this.highlight(msgID)
    return true
  }

  toQuoted = ({ messageID, messageAbstract }: MessageReply) =>
    this.toMessage({ msgID: messageID, seq: readQuoteAbstract({ messageAbstract })?.seq })

  toNextMention = async () => {
    const [nextMention] = this.mentions
    if (!nextMention) return
    const loadedID = this.history.ids.find((id) => chatGlobalModel.messages.get(id)?.seq === nextMention.seq)
    if (await this.toMessage({ msgID: loadedID ?? '', seq: nextMention.seq })) this.reportVisible(nextMention.seq)
  }

  /** Jumps to the first message that was unread when the chat was opened. */
  toUnread = async () => {
    const isLatestJump = this.startJump()
    const firstUnread = await this.history.loadFirstUnread(this.unreadCount, this.newestSeq)
    if (!firstUnread || !isLatestJump()) return
    this.history.show(Number(firstUnread.seq))
    this.unreadCount = 0
    this.lastReadID = this.history.ids[this.history.ids.indexOf(firstUnread.msgID) - 1] ?? ''
    this.highlight(firstUnread.msgID)
  }

  /** Returns to the newest messages. Resolves to false if they can't be loaded, or if another jump has started meanwhile. */
  toLatest = async (): Promise<boolean> => {
    const isAtNewest = await this.history.showNewest(this.startJump())
    if (isAtNewest) this.endHighlight()
    if (isAtNewest) this.readMarks.showLatestUnread()
    return isAtNewest
  }

  /** Ends the highlight. Until then, the list does not follow new messages. */
  endHighlight = () => {
    this.jumpMsgID = ''
  }

  /** Whether the message with this `seq` must be reported to `reportVisible`, because an offered jump then becomes unnecessary. */
  needsVisibleReport = (seq: string) =>
    this.mentions.some((mention) => mention.seq === seq) || (this.unreadCount > 0 && this.isAtUnread(seq))

  /** Called when the message with this `seq` has been on the screen. */
  reportVisible = (seq: string) => {
    this.mentions = this.mentions.filter((mention) => mention.seq !== seq)
    if (this.isAtUnread(seq)) this.unreadCount = 0
  }

  /** Starts a jump, which cancels earlier ones. Returns a function that tells whether it is still the latest. */
  startJump = (): (() => boolean) => {
    const jump = ++this.jumpCount
    return () => jump === this.jumpCount
  }

  /** Whether the message is the first unread one or older. Seeing it makes a jump to the unread messages unnecessary. */
  private isAtUnread = (seq: string) => seq !== '' && Number(seq) <= this.newestSeq - this.unreadCount + 1

  private highlight(msgID: string) {
    this.readMarks.position = 'inTwoScreen' // the list is no longer at its end, and reports its exact position later
    this.jumpMsgID = msgID
    this.endHighlightLater()
  }

  private readonly endHighlightLater = debounce(this.endHighlight, highlightMs)
}

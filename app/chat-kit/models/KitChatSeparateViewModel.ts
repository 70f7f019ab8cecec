import { observable, observableRef, observableShallow } from 'mobx'
import { showTextToast } from '../../core/toast'
import { app } from '../../platform/app'
import {
  type ChatAnswer,
  type Conversation,
  type Created,
  chat,
  conversationIDOf,
  type Message,
  MessageStatus,
  type User,
} from '../../platform/chat'
import { Signal } from '../../platform/signal'
import { keepDraft } from '../chat/input/drafts'
import { KitInputTextFieldController } from '../chat/input/KitInputTextFieldController'
import { getMessageSummary } from '../chat/messages/texts'
import { accepted, dataOf, succeeded } from '../core/answers'
import { abstractOf, localDataOf, type MessageReply, type RepliedMessageAbstract } from './customData'
import { groups } from './groups'
import type { History } from './History'
import { defaultConfig, type KitChatConfig } from './KitChatConfig'
import { chatGlobalModel } from './KitChatGlobalModel'
import type { KitGroup } from './KitGroup'
import { peerOf, send, sendAgain } from './sending'

const readMarkMs = 1000
/** As long as a found message blinks. */
const lightMs = 2100

/** How far the list has been scrolled from the newest message. */
export type HistoryMessagePosition = 'bottom' | 'inTwoScreen' | 'awayTwoScreen'

/** One open chat. The page that shows it makes it, opens it, and closes it when it goes. */
export class KitChatSeparateViewModel {
  readonly config: KitChatConfig
  readonly history: History
  /** null in a single chat. */
  readonly group: KitGroup | null
  /** The other side of a single chat. */
  @observableRef accessor currentChatUserInfo: (User & { friendRemark: string }) | null = null
  /** The message that is being answered. */
  @observableRef accessor repliedMessage: Message | null = null
  /** The message that the list brings into sight and lights up. */
  @observable accessor jumpMsgID = ''
  /** What follows this message was unread when the user asked for it. */
  @observable accessor lastReadID = ''
  /** The voice message that is heard now. */
  @observable accessor currentPlayedMsgId = ''
  @observable accessor position: HistoryMessagePosition = 'bottom'
  /** What has come while the user was reading further up. */
  @observable accessor newMessageCount = 0
  /** What stands where the keyboard would. */
  @observable accessor panel: 'sticker' | 'more' | null = null
  @observable accessor multiSelectMode = false
  /** The ticked messages, in the order in which they were ticked. */
  @observableShallow accessor selectedIDs: string[] = []
  /** Asks the list for the newest message. */
  readonly latestWanted = new Signal()
  /** What stands in the input, and how it gets there. */
  readonly input = new KitInputTextFieldController()

  private endings: (() => void)[] = []
  private light: ReturnType<typeof setTimeout> | undefined
  private readMark: ReturnType<typeof setTimeout> | undefined

  constructor(
    readonly conversation: Conversation,
    config: Partial<KitChatConfig> = {},
    /** The chat opens where this message stands, and not at the newest one. */
    private readonly focusMessage?: Message,
  ) {
    this.config = { ...defaultConfig, ...config }
    this.history = chatGlobalModel.historyOf(peerOf(conversation))
    this.group = conversation.groupID ? groups.of(conversation.groupID) : null
  }

  get conversationID() {
    return this.history.peer.conversationID
  }

  get isGroupChat() {
    return this.group !== null
  }

  open = () => {
    if (this.endings.length) return
    this.endings = [
      chatGlobalModel.openChat(this.conversationID),
      keepDraft(this.conversation, this.input),
      chat.onMessages({ new: this.follow }),
      app.onLifecycle((state) => state === 'resumed' && this.position === 'bottom' && this.markReadSoon()),
    ]
    void this.loadHistory()
    void (this.group ? this.loadGroup(this.group) : this.loadPeer())
    this.markReadSoon()
  }

  close = () => {
    for (const end of this.endings) end()
    this.endings = []
    clearTimeout(this.readMark)
    clearTimeout(this.light)
  }

  /** One step back within the chat; false where there is none to take. */
  stepBack = (): boolean => {
    if (!this.multiSelectMode && !this.panel) return false
    if (this.multiSelectMode) this.updateMultiSelectStatus(false)
    else this.panel = null
    return true
  }

  hideAllPanel = () => {
    this.panel = null
    this.input.blur()
  }

  /** The list stands at the newest message again. */
  showLatestUnread = () => {
    this.position = 'bottom'
    this.newMessageCount = 0
    this.markReadSoon()
  }

  markMessageAsRead = async () => {
    const { userID, groupID } = this.history.peer
    if (!groupID) return void succeeded(await chat.markC2CRead(userID))
    const answer = await chat.markGroupRead(groupID)
    if (!succeeded(answer)) this.group!.noteRefusal(answer.code)
  }

  // Writing

  sendTextMessage = (text: string, mentions: string[] = []) =>
    this.sendMade(mentions.length ? chat.createTextAt(text, mentions) : chat.createText(text))

  sendReplyMessage = async (text: string, mentions: string[] = []) => {
    const { repliedMessage: quoted } = this
    if (!quoted) return this.sendTextMessage(text, mentions)
    this.repliedMessage = null
    const created = await dataOf(mentions.length ? chat.createTextAt(text, mentions) : chat.createText(text))
    if (!created) {
      this.repliedMessage ??= quoted
      return false
    }
    const cloudCustomData = JSON.stringify({ messageReply: quoteOf(quoted) })
    void this.sendCreated(created, { cloudCustomData })
    return true
  }

  sendFaceMessage = (index: number, data: string) => this.sendMade(chat.createFace(index, data))
  sendCustomMessage = (data: string) => this.sendMade(chat.createCustom(data))
  sendSoundMessage = (path: string, seconds: number) => this.sendMade(chat.createSound(path, seconds))

  /** Answers whether the message exists; from then on it is in the chat, sent or marked as failed. */
  sendMade = async (making: Promise<ChatAnswer<Created>>) => {
    const created = await dataOf(making)
    if (created) void this.sendCreated(created)
    return created !== null
  }

  reSendFailMessage = async (msgID: string) => {
    const message = chatGlobalModel.messages.get(msgID)
    if (message?.status === MessageStatus.failed) await sendAgain(message, this.input.giveBack)
  }

  // Changing what was written

  deleteMessages = async (msgIDs: string[]) => {
    if (!accepted(await chat.deleteMessages(msgIDs))) return false
    this.history.remove(msgIDs)
    this.selectedIDs = this.selectedIDs.filter((id) => !msgIDs.includes(id))
    return true
  }

  revokeMsg = async (msgID: string) => {
    const answer = await chat.revokeMessage(msgID)
    if (succeeded(answer)) chatGlobalModel.edit(msgID, { status: MessageStatus.revoked })
    else showTextToast(answer.desc)
  }

  translateText = async (msgID: string) => {
    const text = chatGlobalModel.messages.get(msgID)?.textElem?.text ?? ''
    const [language = 'zh'] = navigator.language.split('-')
    const translations = await dataOf(chat.translateText([text], language))
    const message = chatGlobalModel.messages.get(msgID)
    if (!translations?.[text] || !message) return
    const localCustomData = JSON.stringify({ ...localDataOf(message), translatedText: translations[text] })
    chatGlobalModel.edit(msgID, { localCustomData })
    void chat.setLocalCustomData(msgID, localCustomData)
  }

  // Choosing several

  get multiSelectedMessageList(): Message[] {
    return this.selectedIDs.flatMap((id) => chatGlobalModel.messages.get(id) ?? [])
  }

  updateMultiSelectStatus = (on: boolean) => {
    this.multiSelectMode = on
    if (!on) this.selectedIDs = []
  }

  toggleSelected = (msgID: string) => {
    this.selectedIDs = this.selectedIDs.includes(msgID) ? this.selectedIDs.filter((id) => id !== msgID) : [...this.selectedIDs, msgID]
  }

  // Moving about

  /** Brings a message into sight, from wherever it stands, and lights it up. */
  jumpTo = async ({ msgID, seq }: { msgID: string; seq?: string }) => {
    if (this.history.ids.includes(msgID)) return this.lightUp(msgID)
    const place =
      Number(seq) || (await dataOf(chat.findMessages([msgID])))?.find((found) => conversationIDOf(found) === this.conversationID)
    const found = place ? await this.history.loadAround(place) : null
    if (found && (!msgID || found.msgID === msgID)) this.lightUp(found.msgID)
    else showTextToast('无法定位到原消息')
  }

  /** Goes to the first of the messages that waited when the chat was opened. */
  jumpToUnread = async () => {
    const { lastMessage, unreadCount } = this.conversation
    const lastRead = await this.history.loadAround(Number(lastMessage?.seq ?? 0) - unreadCount)
    if (!lastRead) return
    this.lastReadID = lastRead.msgID
    this.lightUp(this.history.ids[this.history.ids.indexOf(lastRead.msgID) + 1] ?? lastRead.msgID)
  }

  /** Back to the present. */
  showLatest = async () => {
    if (!(await this.history.showNewest())) return
    this.showLatestUnread()
    this.lightUp('')
  }

  jumpToQuoted = ({ messageID, messageAbstract }: MessageReply) =>
    this.jumpTo({ msgID: messageID, seq: abstractOf({ messageAbstract })?.seq })

  private lightUp(msgID: string) {
    clearTimeout(this.light)
    this.jumpMsgID = msgID
    this.light = setTimeout(() => {
      this.jumpMsgID = ''
    }, lightMs)
  }

  private async sendCreated(created: Created, options: { cloudCustomData?: string } = {}) {
    void send(created, this.conversation, this.config, { ...options, onRefused: this.input.giveBack })
    // Whoever writes while reading in the past wants to see the message all the same.
    if (!this.history.hasNewer || !(await this.history.showNewest())) return
    const message = chatGlobalModel.messages.get(created.id)
    if (message) this.history.add(message)
  }

  private follow = (message: Message) => {
    if (conversationIDOf(message) !== this.conversationID) return
    if (this.position === 'bottom' && !this.history.hasNewer) this.markReadSoon()
    else this.newMessageCount++
  }

  /** What arrives quickly is marked at once together; nothing is while nobody looks. */
  private markReadSoon() {
    clearTimeout(this.readMark)
    this.readMark = setTimeout(() => {
      if (this.endings.length && !document.hidden) void this.markMessageAsRead()
    }, readMarkMs)
  }

  private async loadHistory() {
    if (this.focusMessage) await this.jumpTo(this.focusMessage)
    if (!this.history.hasNewer) await this.history.open()
  }

  private async loadGroup(group: KitGroup) {
    await group.load()
    if (this.endings.length) await group.loadMembers()
  }

  private async loadPeer() {
    const { userID } = this.history.peer
    const [friend] = (await dataOf(chat.getFriendsInfo([userID]))) ?? []
    const [user] = friend ? [friend.profile] : ((await dataOf(chat.getUsersInfo([userID]))) ?? [])
    if (user) this.currentChatUserInfo = { ...user, friendRemark: friend?.friendRemark ?? '' }
  }
}

function quoteOf(message: Message): MessageReply {
  const { elemType, msgID, timestamp, seq, nickName, sender } = message
  const abstract: RepliedMessageAbstract = { summary: getMessageSummary(message), elemType, msgID, timestamp, seq }
  return {
    messageID: msgID,
    messageAbstract: JSON.stringify(abstract),
    messageSender: nickName || sender,
    messageType: elemType,
    version: 1,
  }
}

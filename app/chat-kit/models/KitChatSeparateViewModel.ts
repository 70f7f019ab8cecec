import { autorun, observable, observableRef, observableShallow } from 'mobx'
import { presentLogin } from '../../core/account/presentLogin'
import type { Route } from '../../core/pages/navigator'
import { type ChatAnswer, type Conversation, type Created, chat, type Message, type User } from '../../platform/chat'
import { Signal } from '../../platform/signal'
import { KitInputTextFieldController } from '../chat/input/KitInputTextFieldController'
import { quotedMessages } from '../chat/messages/reply/quotedMessages'
import { accepted, dataOf } from '../core/answers'
import { localDataOf, quoteOf, revocationOf } from './customData'
import { keepDraft } from './drafts'
import { groups } from './groups'
import type { History } from './History'
import { Jumps } from './Jumps'
import { defaultConfig, type KitChatConfig } from './KitChatConfig'
import { chatGlobalModel } from './KitChatGlobalModel'
import type { KitGroup } from './KitGroup'
import { ReadMarks } from './ReadMarks'
import { peerOf, send, sendAgain } from './sending'

const makeText = (text: string, mentions: string[]) => (mentions.length ? chat.createTextAt(text, mentions) : chat.createText(text))

/** One open chat. The page that shows it makes it, opens it, and closes it when it goes. */
export class KitChatSeparateViewModel {
  readonly config: KitChatConfig
  readonly history: History
  /** null in a single chat. */
  readonly group: KitGroup | null
  readonly readMarks: ReadMarks
  readonly jumps: Jumps
  /** The other side of a single chat. */
  @observableRef accessor currentChatUserInfo: (User & { friendRemark: string }) | null = null
  /** The message that is being answered. */
  @observableRef accessor repliedMessage: Message | null = null
  /** The voice message that is heard now. */
  @observable accessor currentPlayedMsgId = ''
  /** The message whose menu is open. */
  @observable accessor menuMsgId = ''
  /** What stands where the keyboard would. */
  @observable accessor panel: 'sticker' | 'more' | null = null
  @observable accessor multiSelectMode = false
  /** The ticked messages, in the order in which they were ticked. */
  @observableShallow accessor selectedIDs: string[] = []
  /** Asks the list for the newest message. */
  readonly latestWanted = new Signal()
  /** What stands in the input, and how it gets there. */
  readonly input = new KitInputTextFieldController()
  /** Whose chat it is: a file that takes longer to be ready is not sent by the next one on this phone. */
  readonly login = presentLogin()

  private endings: (() => void)[] = []

  constructor(
    readonly conversation: Conversation,
    config: Partial<KitChatConfig> = {},
    /** The chat opens where this message stands, and not at the newest one. */
    private readonly focusMessage?: Message,
  ) {
    this.config = { ...defaultConfig, ...config }
    this.history = chatGlobalModel.historyOf(peerOf(conversation))
    this.group = conversation.groupID ? groups.of(conversation.groupID) : null
    this.readMarks = new ReadMarks(this.history, this.group)
    this.jumps = new Jumps(conversation, this.history, this.readMarks)
  }

  get conversationID() {
    return this.history.peer.conversationID
  }

  get isGroupChat() {
    return this.group !== null
  }

  open = (page: Route) => {
    if (this.endings.length) return
    this.endings = [
      keepDraft(this),
      this.readMarks.follow(page),
      chat.onMessages({ missed: this.lookAgain }),
      autorun(this.followQuoted),
      this.jumps.setOut,
      chatGlobalModel.openChat(this), // ends last, for it forgets the messages
    ]
    void this.loadHistory()
    void (this.group ? this.loadGroup(this.group) : this.loadPeer())
  }

  close = () => {
    for (const end of this.endings) end()
    this.endings = []
    this.currentPlayedMsgId = ''
  }

  /** One step back within the chat; false where there is none to take. */
  stepBack = (): boolean => {
    if (!this.multiSelectMode && !this.panel) return false
    if (this.multiSelectMode) this.updateMultiSelectStatus(false)
    else this.panel = null
    return true
  }

  /** From wherever the user reads to the newest message. */
  showLatest = async () => {
    if (await this.jumps.toLatest()) this.latestWanted.fire()
  }

  hideAllPanel = () => {
    this.panel = null
    this.input.blur()
  }

  // Writing

  sendTextMessage = (text: string, mentions: string[] = []) => this.sendNow(makeText(text, mentions))

  sendReplyMessage = async (text: string, mentions: string[] = []) => {
    const { repliedMessage: quoted } = this
    if (!quoted) return this.sendTextMessage(text, mentions)
    this.repliedMessage = null
    const isMade = await this.sendNow(makeText(text, mentions), JSON.stringify({ messageReply: quoteOf(quoted) }))
    if (!isMade) this.repliedMessage ??= quoted
    return isMade
  }

  sendFaceMessage = (index: number, data: string) => this.sendNow(chat.createFace(index, data))
  sendCustomMessage = (data: string) => this.sendNow(chat.createCustom(data))
  sendSoundMessage = (path: string, seconds: number) => this.sendNow(chat.createSound(path, seconds))

  /** Answers whether the message exists; from then on it is in the chat, sent or marked as failed. */
  sendMade = async (making: Promise<ChatAnswer<Created>>, cloudCustomData?: string) => {
    const created = await dataOf(making)
    if (created) void send(created, this.conversation, this.config, cloudCustomData)
    return created !== null
  }

  reSendFailMessage = (msgID: string) => {
    void this.showLatest()
    return sendAgain(msgID)
  }

  // Changing what was written

  deleteMessages = async (msgIDs: string[]) => {
    if (!accepted(await chat.deleteMessages(msgIDs))) return false
    this.selectedIDs = this.selectedIDs.filter((id) => !msgIDs.includes(id))
    if (msgIDs.includes(this.currentPlayedMsgId)) this.currentPlayedMsgId = ''
    return true
  }

  revokeMsg = async (msgID: string) => void accepted(await chat.revokeMessage(msgID))

  translateText = async (msgID: string) => {
    const text = chatGlobalModel.messages.get(msgID)?.textElem?.text ?? ''
    const [language = 'zh'] = navigator.language.split('-')
    const answer = await chat.translateText([text], language)
    const message = chatGlobalModel.messages.get(msgID)
    if (!accepted(answer) || !answer.data?.[text] || !message) return
    const localCustomData = JSON.stringify({ ...localDataOf(message), translatedText: answer.data[text] })
    chatGlobalModel.edit(msgID, { localCustomData })
    void chat.setLocalCustomData(msgID, localCustomData)
  }

  // Choosing several

  updateMultiSelectStatus = (on: boolean) => {
    this.multiSelectMode = on
    if (!on) this.selectedIDs = []
  }

  toggleSelected = (msgID: string) => {
    this.selectedIDs = this.selectedIDs.includes(msgID) ? this.selectedIDs.filter((id) => id !== msgID) : [...this.selectedIDs, msgID]
  }

  /** What has happened without a line was not reported. */
  private lookAgain = () => {
    void this.history.renew()
    if (this.repliedMessage) quotedMessages.fetch(this.repliedMessage.msgID)
  }

  /** What is taken back, or was while the chat was closed, is not passed on in a quote. */
  private followQuoted = () => {
    if (!this.repliedMessage) return
    const { msgID } = this.repliedMessage
    const quoted = chatGlobalModel.messages.get(msgID)
    if (!quoted) quotedMessages.fetch(msgID)
    else if (revocationOf(quoted)) this.repliedMessage = null
  }

  /** Whoever writes while reading further up wants to see the message all the same. */
  private async sendNow(making: Promise<ChatAnswer<Created>>, cloudCustomData?: string) {
    const isMade = await this.sendMade(making, cloudCustomData)
    if (isMade) void this.showLatest()
    return isMade
  }

  private async loadHistory() {
    if (this.focusMessage) await this.jumps.toMessage(this.focusMessage)
    this.readMarks.hasArrived = true
    await this.history.open()
  }

  private async loadGroup(group: KitGroup) {
    await group.load()
    // Once there, they are followed by the group itself.
    if (this.endings.length && !group.areMembersLoaded) await group.loadMembers()
  }

  private async loadPeer() {
    const { userID } = this.history.peer
    const [friend] = (await dataOf(chat.getFriendsInfo([userID]))) ?? []
    const [user] = friend ? [friend.profile] : ((await dataOf(chat.getUsersInfo([userID]))) ?? [])
    if (user) this.currentChatUserInfo = { ...user, friendRemark: friend?.friendRemark ?? '' }
  }
}

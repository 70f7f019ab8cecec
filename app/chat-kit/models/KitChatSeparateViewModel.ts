import { autorun, observable, observableRef, observableShallow } from 'mobx'
import { loginSignal, whileLoggedIn } from '../../core/account/loginSignal'
import type { Route } from '../../core/pages/navigator'
import { showErrorToast } from '../../core/pages/toast'
import { type ChatResponse, type Conversation, type CreatedMessage, chat, type Message, type User } from '../../platform/chat'
import { Signal } from '../../platform/signal'
import { KitInputTextFieldController } from '../chat/input/KitInputTextFieldController'
import { quotedMessages } from '../chat/messages/reply/quotedMessages'
import { account } from '../core/account'
import { dataOf, succeededOrShowError } from '../core/responses'
import { createQuote, readLocalData, revokedBy } from './customData'
import { syncDraft } from './drafts'
import { groups } from './groups'
import type { History } from './History'
import { Jumps } from './Jumps'
import { defaultConfig, type KitChatConfig } from './KitChatConfig'
import { chatGlobalModel } from './KitChatGlobalModel'
import type { KitGroup } from './KitGroup'
import { ReadMarks } from './ReadMarks'
import { peerOf, send, sendAgain } from './sending'

const createText = (text: string, mentions: string[]) => (mentions.length ? chat.createTextAt(text, mentions) : chat.createText(text))

/** The state of an open chat. The page creates it, and `KitChat` calls `open` and `close`. */
export class KitChatSeparateViewModel {
  readonly config: KitChatConfig
  readonly history: History
  /** null in a single chat. */
  readonly group: KitGroup | null
  readonly readMarks: ReadMarks
  readonly jumps: Jumps
  /** The other user of a single chat. */
  @observableRef accessor currentChatUserInfo: (User & { friendRemark: string }) | null = null
  /** The message that the user replies to. */
  @observableRef accessor repliedMessage: Message | null = null
  /** The voice message that is playing. */
  @observable accessor currentPlayedMsgId = ''
  /** The message whose menu is open. */
  @observable accessor menuMsgId = ''
  /** The panel that is open in place of the keyboard. */
  @observable accessor panel: 'sticker' | 'more' | null = null
  @observable accessor multiSelectMode = false
  /** Ids of the selected messages, in the order of selection. */
  @observableShallow accessor selectedIDs: string[] = []
  /** Makes the list scroll to the newest message. */
  readonly scrollToLatestRequested = new Signal()
  readonly input = new KitInputTextFieldController()
  /** The login that the chat belongs to. When it has ended, files that were still being prepared must not be sent. */
  readonly login = loginSignal()
  /** The chat account that the chat belongs to: the user's own or a shared one. */
  private userID = account.userID
  /** True if the page was restored after a restart, before an account was open. The chat then belongs to the account that opens it last. */
  private readonly isRestored = !account.userID

  private cleanups: (() => void)[] = []

  constructor(
    readonly conversation: Conversation,
    config: Partial<KitChatConfig> = {},
    /** The message at which the chat opens, instead of the newest one. */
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
    if (this.cleanups.length) return
    if (this.isRestored) this.userID = account.userID
    this.cleanups = [
      syncDraft(this),
      this.readMarks.startTracking(page),
      chat.onMessages({ missed: this.reload }),
      autorun(this.dropRevokedQuote),
      this.jumps.startJump,
      chatGlobalModel.openChat(this), // last, because its cleanup discards the messages, and the listeners above must not react to that
    ]
    void this.loadHistory()
    void (this.group ? this.loadGroup(this.group) : this.loadPeer())
  }

  close = () => {
    for (const cleanUp of this.cleanups) cleanUp()
    this.cleanups = []
    this.currentPlayedMsgId = ''
  }

  /** Handles the back key by ending the selection or closing the panel. Returns false if neither is open. */
  stepBack = (): boolean => {
    if (!this.multiSelectMode && !this.panel) return false
    if (this.multiSelectMode) this.updateMultiSelectStatus(false)
    else this.panel = null
    return true
  }

  /** Scrolls to the newest message, and loads it if necessary. */
  showLatest = async () => {
    if (await this.jumps.toLatest()) this.scrollToLatestRequested.fire()
  }

  hideAllPanel = () => {
    this.panel = null
    this.input.blur()
  }

  // Sending

  sendTextMessage = (text: string, mentions: string[] = []) => this.sendAndScroll(createText(text, mentions))

  sendReplyMessage = async (text: string, mentions: string[] = []) => {
    const { repliedMessage: quoted } = this
    if (!quoted) return this.sendTextMessage(text, mentions)
    this.repliedMessage = null
    const isCreated = await this.sendAndScroll(createText(text, mentions), JSON.stringify({ messageReply: createQuote(quoted) }))
    if (!isCreated) this.repliedMessage ??= quoted
    return isCreated
  }

  sendFaceMessage = (index: number, data: string) => this.sendAndScroll(chat.createFace(index, data))
  sendCustomMessage = (data: string) => this.sendAndScroll(chat.createCustom(data))
  sendSoundMessage = (path: string, seconds: number) => this.sendAndScroll(chat.createSound(path, seconds))

  /**
   * Returns false and shows an error if the chat account has changed since the chat was opened. Users must not continue the chat of a
   * shared account in their own name.
   */
  isSameAccountOrShowError = () => !this.userID || this.userID === account.userID || showErrorToast('聊天账号已切换，消息未发送')

  /** Sends a message. Resolves to false if that is not possible. Otherwise the chat shows the message, even if sending fails. */
  sendCreated = async (creation: Promise<ChatResponse<CreatedMessage>>, cloudCustomData?: string) => {
    const createdMessage = await whileLoggedIn(dataOf(creation), this.login)
    if (!createdMessage || !this.isSameAccountOrShowError()) return false
    void send(createdMessage, this.conversation, this.config, cloudCustomData)
    return true
  }

  reSendFailMessage = (msgID: string) => {
    void this.showLatest()
    return sendAgain(msgID)
  }

  // Changing messages

  deleteMessages = async (msgIDs: string[]) => {
    if (!succeededOrShowError(await chat.deleteMessages(msgIDs))) return false
    this.selectedIDs = this.selectedIDs.filter((id) => !msgIDs.includes(id))
    if (msgIDs.includes(this.currentPlayedMsgId)) this.currentPlayedMsgId = ''
    return true
  }

  revokeMsg = async (msgID: string) => void succeededOrShowError(await chat.revokeMessage(msgID))

  translateText = async (msgID: string) => {
    const text = chatGlobalModel.messages.get(msgID)?.textElem?.text ?? ''
    const [language = 'zh'] = navigator.language.split('-')
    const response = await chat.translateText([text], language)
    const message = chatGlobalModel.messages.get(msgID)
    if (!succeededOrShowError(response) || !response.data?.[text] || !message) return
    const localCustomData = JSON.stringify({ ...readLocalData(message), translatedText: response.data[text] })
    chatGlobalModel.edit(msgID, { localCustomData })
    void chat.setLocalCustomData(msgID, localCustomData)
  }

  // Selecting messages

  updateMultiSelectStatus = (isOn: boolean) => {
    this.multiSelectMode = isOn
    if (!isOn) this.selectedIDs = []
  }

  toggleSelected = (msgID: string) => {
    this.selectedIDs = this.selectedIDs.includes(msgID) ? this.selectedIDs.filter((id) => id !== msgID) : [...this.selectedIDs, msgID]
  }

  /** Called when events may have been missed, because the app was offline. */
  private reload = () => {
    void this.history.reload()
    if (this.repliedMessage) quotedMessages.fetch(this.repliedMessage.msgID)
  }

  /** Cancels the reply if the quoted message was revoked, also if that happened while the chat was closed. */
  private dropRevokedQuote = () => {
    if (!this.repliedMessage) return
    const { msgID } = this.repliedMessage
    const quoted = chatGlobalModel.messages.get(msgID)
    if (!quoted) quotedMessages.fetch(msgID)
    else if (revokedBy(quoted)) this.repliedMessage = null
  }

  /** Sends a message and scrolls to it, even if the user was reading older ones. */
  private async sendAndScroll(creation: Promise<ChatResponse<CreatedMessage>>, cloudCustomData?: string) {
    const isCreated = await this.sendCreated(creation, cloudCustomData)
    if (isCreated) void this.showLatest()
    return isCreated
  }

  private async loadHistory() {
    if (this.focusMessage) await this.jumps.toMessage(this.focusMessage)
    this.readMarks.isInitialJumpDone = true
    await this.history.open()
  }

  private async loadGroup(group: KitGroup) {
    await group.load()
    // After the first load, `groups` keeps the members up to date.
    if (this.cleanups.length && !group.areMembersLoaded) await group.loadMembers()
  }

  private async loadPeer() {
    const { userID } = this.history.peer
    const [friend] = (await dataOf(chat.getFriendsInfo([userID]))) ?? []
    const [user] = friend ? [friend.profile] : ((await dataOf(chat.getUsersInfo([userID]))) ?? [])
    if (user) this.currentChatUserInfo = { ...user, friendRemark: friend?.friendRemark ?? '' }
  }
}

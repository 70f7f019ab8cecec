import { observable, observableShallow, reaction } from 'mobx'
import { BaseController, quietly } from '../../../../core/BaseController'
import { FilteredLists } from '../../../../core/lists/FilteredLists'
import { PagedList, type PageQuery } from '../../../../core/lists/PagedList'
import { showErrorToast } from '../../../../core/pages/toast'
import { type Conversation, ConversationType, newSingleConversation } from '../../../../platform/chat'
import type { AllGroupHistoryRows, SingleChatList } from '../../../../records/chatLists'
import { ChatRecordEntity, type ChatRecordList } from '../../../../records/chatRecords'
import { EvidenceDraft } from '../../evidence/EvidenceDraft'
import { showEvidenceDialog } from '../../evidence/showEvidenceDialog'
import { canSaveEvidence } from '../../shared/canSaveEvidence'
import { groupConversation } from '../../shared/groupConversation'
import { evidenceOfRecord } from './evidenceOfRecord'
import { createDefaultFilter, recordKinds } from './RecordFilter'

/** The page is opened from a chat, or from a search result. */
interface ChatRecordArguments {
  selectedConversation?: Conversation
  allGroupHistoryRows?: AllGroupHistoryRows
  allSingHistoryRows?: SingleChatList
  text?: string
}

interface RecordQuery {
  content: string
  msgTypes: string[] | null
  startTime: string
  endTime: string
}

export class ChatRecordSearchController extends BaseController<ChatRecordArguments | undefined> {
  @observable accessor keyword = this.args?.text ?? ''
  /** Records to save as evidence, in the order of selection. */
  @observableShallow accessor selectedRecords: ChatRecordList[] = []

  readonly conversation = conversationOf(this.args ?? {})
  readonly isSingle = this.conversation?.type === ConversationType.single
  readonly isFromGroupSearch = Boolean(this.args?.allGroupHistoryRows)

  readonly results = new FilteredLists(this, createDefaultFilter(), (filter) => [
    new PagedList(
      20,
      (page, query: RecordQuery) => (this.isSingle ? this.singCharHistory(query, page) : this.groupCharHistory(query, page)),
      { getParams: () => this.createQuery(filter()), getRows: ({ records }) => records, hasMore: ({ hasNext }) => hasNext === true },
    ),
  ])

  override onInit() {
    this.addCleanup(reaction(() => this.results.shownList.rows, this.deselectHiddenRows))
  }

  private createQuery({ typeIndex, months }: ReturnType<typeof createDefaultFilter>): RecordQuery {
    const endTime = months.to.replace(/01$/, '31') // the back end accepts the 31st of every month
    return { content: this.keyword, msgTypes: recordKinds[typeIndex]!.msgTypes, startTime: months.from, endTime }
  }

  private singCharHistory({ msgTypes, ...query }: RecordQuery, page: PageQuery) {
    const userID = this.conversation?.userID
    const { toAccountId, fromAccountId } = this.args?.allSingHistoryRows ?? {}
    const people = { toAccountId: toAccountId ?? userID, userId: fromAccountId ?? userID }
    const params = { ...people, ...query, ...page, type: msgTypes?.join() ?? null }
    return this.getRequest(ChatRecordEntity, '/appapi/private/chat/list', { params, ...quietly })
  }

  private groupCharHistory(query: RecordQuery, page: PageQuery) {
    const params = { ...page, ...query, groupId: this.conversation?.groupID }
    return this.readByPost(ChatRecordEntity, '/appapi/chatHistory/list', { params, ...quietly })
  }

  get canSelect() {
    return canSaveEvidence()
  }

  /**
   * Text messages can be selected only if the page was opened from a search in all groups. Voice messages and payments can never be
   * selected.
   */
  isSelectable = ({ msgType }: ChatRecordList) =>
    msgType === 'TIMTextElem' ? this.isFromGroupSearch : msgType !== 'TIMSoundElem' && msgType !== 'ChatGroupPayElem'

  isSelected = ({ id }: ChatRecordList) => this.selectedRecords.some((record) => record.id === id)

  toggleSelection = (record: ChatRecordList) => {
    this.selectedRecords = this.isSelected(record)
      ? this.selectedRecords.filter(({ id }) => id !== record.id)
      : [...this.selectedRecords, record]
  }

  /** Keeps only the selection of rows that are still shown. */
  private deselectHiddenRows = (rows: ChatRecordList[]) => {
    const shownIds = new Set(rows.map(({ id }) => id))
    this.selectedRecords = this.selectedRecords.filter(({ id }) => shownIds.has(id))
  }

  saveEvidence = async () => {
    if (!this.canSelect) return
    const groupID = this.conversation?.groupID
    if (!groupID) return showErrorToast('单聊没有此功能')
    const recordsToSave = this.selectedRecords
    const draft = new EvidenceDraft(groupID, recordsToSave.map(evidenceOfRecord))
    void draft.loadCategories()
    if (await showEvidenceDialog(draft)) this.selectedRecords = this.selectedRecords.filter((record) => !recordsToSave.includes(record))
  }
}

function conversationOf({ allGroupHistoryRows, allSingHistoryRows, selectedConversation }: ChatRecordArguments): Conversation | null {
  if (allGroupHistoryRows) {
    const { toAccountId, toNickName, avatar } = allGroupHistoryRows
    return groupConversation({ groupId: toAccountId, groupName: toNickName, avatar })
  }
  if (allSingHistoryRows) {
    const { toAccountId, fromAccountId } = allSingHistoryRows
    return newSingleConversation(toAccountId ?? fromAccountId ?? '')
  }
  return selectedConversation ?? null
}

import { BaseController, withoutIndicator } from '../../../../core/BaseController'
import { PagedList, type PageQuery } from '../../../../core/lists/PagedList'
import type { Conversation } from '../../../../platform/chat'
import { ChatRecordEntity, type ChatRecordList } from '../../../../records/chatRecords'
import { removeDuplicates } from '../../../../ui/lists/removeDuplicates'
import { ImageVideoPreview } from '../../../../ui/media/ImageVideoPreview'
import { previewSourceOf } from '../recordContent'

interface PictureMonth {
  name: string
  records: ChatRecordList[]
}

const msgTypes = ['TIMImageElem', 'TIMVideoFileElem']
const pageSize = 20

/** The page is opened with the chat whose pictures and videos are shown. */
export class ChatRecordBrowserController extends BaseController<Conversation | undefined> {
  readonly isGroup = Boolean(this.args?.groupID)
  readonly records = new PagedList<ChatRecordList, ChatRecordEntity>(
    pageSize,
    (page) => (this.isGroup ? this.groupCharHistory(page) : this.getSingChatHistory()),
    {
      getRows: ({ records }) => records,
      hasMore: ({ records, total }, loadedCount) =>
        this.isGroup && (total === null ? records?.length === pageSize : Boolean(records?.length) && loadedCount < total),
    },
  )

  private groupCharHistory(page: PageQuery) {
    const params = { ...page, groupId: this.args?.groupID, msgTypes }
    return this.readByPost(ChatRecordEntity, '/appapi/chatHistory/list', { params, ...withoutIndicator })
  }

  private getSingChatHistory() {
    const params = { toAccountId: this.args?.conversationID.replace(/^c2c_/, ''), type: msgTypes.join() }
    return this.getRequest(ChatRecordEntity, '/appapi/private/chat/list', { params, ...withoutIndicator })
  }

  /** Records by month, in the order in which the months first appear. Later pages can add to any month. */
  get months(): PictureMonth[] {
    const uniqueRecords = removeDuplicates(this.records.rows, ({ id }) => id ?? '')
    const months = Map.groupBy(uniqueRecords, ({ year, month, yearMonth }) => (this.isGroup ? `${year}-${month}` : (yearMonth ?? '')))
    return [...months].map(([name, records]) => ({ name, records }))
  }

  openPicture = (record: ChatRecordList) => {
    const allRecords = this.months.flatMap(({ records }) => records)
    ImageVideoPreview.openPreview(allRecords.map(previewSourceOf), allRecords.indexOf(record))
  }
}

import { when } from 'mobx'
import { StorageManager } from '../../core/account/StorageManager'
import type { BaseController } from '../../core/BaseController'
import { QLYNetwork } from '../../core/requests/QLYNetwork'
import { NoticeDialogEntity, NoticeEntity } from '../../records/notices'
import { showDialog } from '../../ui/dialogs/showDialog'
import type { VersionUpdate } from '../update/VersionUpdate'

/** Shows the newest notice once. The response also says what the user may do on the lawyers' marketplace, which is stored. */
export class NoticeAtStart {
  private wasShown = false

  constructor(
    private readonly shell: BaseController,
    private readonly update: VersionUpdate,
  ) {}

  async check() {
    if (StorageManager.agreePrivacy === null) return
    const { succeeded, result } = await QLYNetwork.request(NoticeDialogEntity, '/appapi/notice/getNewNotice', { method: 'post' })
    if (!succeeded || this.shell.isClosed) return
    StorageManager.isUseLawMarket = result?.isUseLawMarket ?? null
    StorageManager.lawMarketHint = result?.lawMarketHint ?? null
    StorageManager.isRecruited = result?.isRecruited ?? null
    StorageManager.recruitedHint = result?.recruitedHint ?? null
    if (result?.noticeId && !this.wasShown) await this.showNotice(result.noticeId)
  }

  private async showNotice(noticeId: number | bigint) {
    this.wasShown = true
    const { result: notice } = await QLYNetwork.request(NoticeEntity, `/appapi/notice/getDetails/${noticeId}`, { method: 'post' })
    const code = notice && (await import('./NoticeCard').catch(() => null))
    this.wasShown = code !== null
    if (!code || this.shell.isClosed) return
    const renderCard = (close: () => void) => <code.NoticeCard notice={notice} onRead={close} />
    const showCard = () => void showDialog(renderCard, { closing: 'locked', label: notice.noticeTitle ?? '公告' })
    this.shell.addCleanup(when(() => !this.update.blocksNotices, showCard))
  }
}

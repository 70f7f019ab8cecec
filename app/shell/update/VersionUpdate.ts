import { observable } from 'mobx'
import { whileLoggedIn } from '../../core/account/loginSignal'
import { StorageManager } from '../../core/account/StorageManager'
import { showTextToast } from '../../core/pages/toast'
import { QLYNetwork } from '../../core/requests/QLYNetwork'
import type { UpdateEvent } from '../../platform/updater'
import { VersionUpdateEntity } from '../../records/configuration'

interface CheckOptions {
  /** The back end demands an update, so the version numbers are not compared. */
  compelUpdate?: boolean
  /** Shows a toast even if there is no update, because the user started the check. */
  showToast?: boolean
}

/** Checks for a newer version, and holds the state of the update that is offered. */
export class VersionUpdate {
  @observable accessor event: UpdateEvent | null = null
  @observable private accessor isOffered = false
  /** True after the user has refused the storage permission: no more updates and notices until the next start or login. */
  @observable accessor wasPermissionRefused = false
  private isForcedCheckRunning = false

  get isDownloading() {
    return this.event?.status === 'downloading'
  }

  /** While true, pages that would cover the update stay closed. */
  get isOnScreen() {
    return this.isOffered || this.event !== null
  }

  /** While true, no notice and no other update is shown. */
  get blocksNotices() {
    return this.isOnScreen || this.wasPermissionRefused
  }

  async check({ compelUpdate = false, showToast = false }: CheckOptions = {}) {
    if (StorageManager.agreePrivacy === null || (compelUpdate && this.isForcedCheckRunning)) return
    this.isForcedCheckRunning ||= compelUpdate
    const { succeeded, msg, result } = await whileLoggedIn(QLYNetwork.request(VersionUpdateEntity, '/publicApi/sys/checkVersion'))
    if (compelUpdate) {
      this.isForcedCheckRunning = false
      if (result) await this.offer(result, { isForced: true })
      return
    }
    if (!succeeded) {
      if (showToast) showTextToast(msg || '请求失败')
      return
    }
    const installedBuild = Number(StorageManager.appInfoEntity?.versionCode)
    StorageManager.hasNewVersion = Boolean(result?.versionsCode && installedBuild < result.versionsCode)
    if (!StorageManager.hasNewVersion) {
      if (showToast) showTextToast('已是最新版本')
    } else if (result!.isCompel === '0' || result!.isReminder === 1 || showToast) {
      await this.offer(result!, { isForced: result!.isCompel === '0', showToast })
    }
  }

  clearEvent = () => {
    this.event = null
  }

  private async offer(version: VersionUpdateEntity, { isForced, showToast = false }: { isForced: boolean; showToast?: boolean }) {
    const canBeUpdated = !this.wasPermissionRefused && (version.url || version.isSkipAppMarket)
    if (!canBeUpdated && showToast) showTextToast('暂时无法更新，请稍后重试')
    if (this.isOnScreen || !canBeUpdated) return
    this.isOffered = true
    try {
      const { offerUpdate } = await import('./offerUpdate')
      await offerUpdate(this, version, isForced)
    } finally {
      this.isOffered = false
    }
  }
}

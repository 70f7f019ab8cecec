import { observable } from 'mobx'
import { whileLoggedIn } from '../../core/account/presentLogin'
import { StorageManager } from '../../core/account/StorageManager'
import { showTextToast } from '../../core/pages/toast'
import { QLYNetwork } from '../../core/requests/QLYNetwork'
import type { UpdateEvent } from '../../platform/updater'
import { VersionUpdateEntity } from '../../records/configuration'

interface Check {
  /** The back end insists, whatever the versions say. */
  compelUpdate?: boolean
  /** The user asked, and is told the answer in any case. */
  showToast?: boolean
}

/** Looks for a newer version, and holds how it stands with what is offered. */
export class VersionUpdate {
  @observable accessor event: UpdateEvent | null = null
  @observable private accessor isOffered = false
  /** A refused permission has ended updates and notices for this run. */
  @observable accessor hasEnded = false
  private isCompelling = false

  get isDownloading() {
    return this.event?.status === 'downloading'
  }

  /** What would lie over it waits. */
  get isOnScreen() {
    return this.isOffered || this.event !== null
  }

  /** A notice waits for the end of it. */
  get comesFirst() {
    return this.isOnScreen || this.hasEnded
  }

  async check({ compelUpdate = false, showToast = false }: Check = {}) {
    if (StorageManager.agreePrivacy === null || (compelUpdate && this.isCompelling)) return
    this.isCompelling ||= compelUpdate
    const { succeeded, msg, result } = await whileLoggedIn(QLYNetwork.request(VersionUpdateEntity, '/publicApi/sys/checkVersion'))
    if (compelUpdate) {
      if (result) await this.offer(result, { isForced: true })
      this.isCompelling = false
      return
    }
    if (!succeeded) {
      if (showToast) showTextToast(msg || '请求失败')
      return
    }
    const ownBuild = Number(StorageManager.appInfoEntity?.versionCode)
    StorageManager.hasNewVersion = Boolean(result?.versionsCode && ownBuild < result.versionsCode)
    if (!StorageManager.hasNewVersion) {
      if (showToast) showTextToast('已是最新版本')
    } else if (result!.isCompel === '0' || result!.isReminder === 1 || showToast) {
      await this.offer(result!, { isForced: result!.isCompel === '0' })
    }
  }

  forget = () => {
    this.event = null
  }

  private async offer(version: VersionUpdateEntity, { isForced }: { isForced: boolean }) {
    const canBeUpdated = version.url || version.isSkipAppMarket
    if (this.comesFirst || !canBeUpdated) return
    this.isOffered = true
    try {
      const { offerUpdate } = await import('./offerUpdate')
      await offerUpdate(this, version, isForced)
    } finally {
      this.isOffered = false
    }
  }
}

import { observable } from 'mobx'
import { whileLoggedIn } from '../../core/account/presentLogin'
import { StorageManager } from '../../core/account/StorageManager'
import { showTextToast } from '../../core/pages/toast'
import { QLYNetwork } from '../../core/requests/QLYNetwork'
import { device } from '../../platform/device'
import { links } from '../../platform/links'
import { type UpdateEvent, updater } from '../../platform/updater'
import { VersionUpdateEntity } from '../../records/configuration'
import { isStorageGranted } from '../../services/files/storagePermission'
import { showDialog } from '../../ui/dialogs/showDialog'
import { showUpdateProgress } from './showUpdateProgress'
import { UpdateCard } from './UpdateCard'

interface Check {
  /** The back end insists, whatever the versions say. */
  compelUpdate?: boolean
  /** The user asked, and is told the answer in any case. */
  showToast?: boolean
}

/** Looks for a newer version, offers it, and follows its download. */
export class VersionUpdate {
  @observable accessor event: UpdateEvent | null = null
  @observable private accessor isOffered = false
  /** A refused permission has ended updates and notices for this run. */
  @observable private accessor hasEnded = false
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
    const { closed } = showDialog<'download'>(
      (close) => (
        <UpdateCard
          version={version}
          isForced={isForced}
          onCancel={() => close()}
          onMarket={toAppStore}
          onUpdate={async () => {
            if (await isStorageGranted()) close('download')
            else showTextToast('请打开存储权限')
          }}
        />
      ),
      { closing: 'locked', label: '版本更新' },
    )
    if (await closed) this.download(version, isForced)
    this.isOffered = false
  }

  private download({ url, md5 }: VersionUpdateEntity, isForced: boolean) {
    this.event = { status: 'downloading', value: '' }
    showUpdateProgress(this, isForced)
    const stop = updater.onEvent((event) => {
      if (event.status !== 'downloading') stop()
      const isOver = event.status === 'installing' || event.status === 'permissionNotGranted'
      this.event = isOver ? null : event
      if (event.status === 'permissionNotGranted') {
        showTextToast('请打开存储访问权限')
        this.hasEnded = true
      }
    })
    void updater.start({ url: url ?? '', md5: md5 ?? '', fileName: 'quillory.apk' })
  }
}

async function toAppStore() {
  const { applicationId } = await device.package()
  const market = `market://details?id=${applicationId}`
  links.open((await links.canOpen(market)) ? market : import.meta.env.VITE_STORE_PAGE + applicationId)
}

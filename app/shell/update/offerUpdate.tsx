import { showTextToast } from '../../core/pages/toast'
import { device } from '../../platform/device'
import { links } from '../../platform/links'
import { updater } from '../../platform/updater'
import type { VersionUpdateEntity } from '../../records/configuration'
import { requestStoragePermission } from '../../services/files/storagePermission'
import { showDialog } from '../../ui/dialogs/showDialog'
import { showUpdateProgress, type Update } from './showUpdateProgress'
import { UpdateCard } from './UpdateCard'

/** Offers a newer version, and downloads it if the user agrees. */
export async function offerUpdate(update: Update, version: VersionUpdateEntity, isForced: boolean) {
  const { closed } = showDialog<'download'>(
    (close) => (
      <UpdateCard
        version={version}
        isForced={isForced}
        onCancel={() => close()}
        onMarket={toAppStore}
        onUpdate={async () => {
          if (await requestStoragePermission()) close('download')
          else showTextToast('请打开存储权限')
        }}
      />
    ),
    { closing: 'locked', label: '版本更新' },
  )
  if (await closed) download(update, version, isForced)
}

function download(update: Update, { url, md5 }: VersionUpdateEntity, isForced: boolean) {
  update.event = { status: 'downloading', value: '' }
  showUpdateProgress(update, isForced)
  const stopListening = updater.onEvent((event) => {
    if (event.status !== 'downloading') stopListening()
    const isDownloadOver = event.status === 'installing' || event.status === 'permissionNotGranted'
    update.event = isDownloadOver ? null : event
    if (event.status === 'permissionNotGranted') {
      showTextToast('请打开存储访问权限')
      update.wasPermissionRefused = true
    }
  })
  void updater.start({ url: url ?? '', md5: md5 ?? '', fileName: 'quillory.apk' })
}

async function toAppStore() {
  const { applicationId } = await device.package()
  const marketUrl = `market://details?id=${applicationId}`
  links.open((await links.canOpen(marketUrl)) ? marketUrl : import.meta.env.VITE_STORE_PAGE + applicationId)
}

import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import RetryIcon from '~icons/ph/arrow-clockwise'
import DownloadedIcon from '~icons/ph/check-circle-fill'
import DownloadIcon from '~icons/ph/download-simple'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { TapButton } from '../../../ui/buttons/TapButton'
import { CustomText } from '../../../ui/files/CustomText'
import { KitFileIcon } from '../../../ui/files/KitFileIcon'
import type { DeliveredFile } from './DeliveredFile'
import styles from './DeliveredFileRow.module.css'

const buttonsByState: Record<DeliveredFile['state'], { label: string; icon: ReactNode }> = {
  remote: { label: '下载', icon: <DownloadIcon /> },
  downloading: { label: '正在下载', icon: null },
  downloaded: { label: '已下载', icon: <DownloadedIcon /> },
  failed: { label: '重新下载', icon: <RetryIcon /> },
}

interface DeliveredFileRowProps {
  file: DeliveredFile
  onDownload: () => unknown
}

/** A file with buttons to preview and download it, and the progress of the download. */
export const DeliveredFileRow = observer(function DeliveredFileRow({ file, onDownload }: DeliveredFileRowProps) {
  const { name, url, state, percent, open } = file
  const { label, icon } = buttonsByState[state]
  return (
    <div className={styles.row}>
      <KitFileIcon fileName={name} size={34} />
      <CustomText text={name} />
      <TapButton
        className={styles.download}
        data-state={state}
        aria-label={`${label}${name}`}
        disabled={!url || state === 'downloading'}
        onTap={onDownload}
      >
        {icon ?? `${percent}%`}
      </TapButton>
      <CustomButton text="预览" kind="outline" className={styles.open} disabled={!url} onTap={open} />
      {state === 'downloading' && <progress className={styles.progress} aria-label={`${name}的下载进度`} max={100} value={percent} />}
    </div>
  )
})

import { observer } from 'mobx-react-lite'
import { type ReactNode, useState } from 'react'
import PlayIcon from '~icons/ph/play-fill'
import UploadIcon from '~icons/ph/upload-simple-bold'
import { TapButton } from '../../../ui/buttons/TapButton'
import { ImagePickerManager } from '../../../ui/media/ImagePickerManager'
import { UploadState } from '../../../ui/media/UploadState'
import { VideoThumbnail } from '../../../ui/media/VideoThumbnail'
import type { StudioFile } from './StudioFile'
import { showVideo } from './showVideo'
import styles from './VideoInput.module.css'

interface VideoInputProps {
  upload: StudioFile
  /** Shown below "上传视频" until a video is picked. */
  children: ReactNode
  /** Shows the length in seconds. */
  showsLength?: boolean
}

/** Lets the user pick a video, which is uploaded at once and can be played. A tap on its image picks another one. */
export const VideoInput = observer(function VideoInput({ upload, children, showsLength }: VideoInputProps) {
  const { file } = upload
  const pick = async () => {
    const picked = await ImagePickerManager.selectVideo()
    if (picked) await upload.setPickedFile(picked)
  }
  if (!file) {
    return (
      <TapButton className={styles.empty} onTap={pick}>
        <span className={styles.sign}>
          <UploadIcon />
        </span>
        <strong>上传视频</strong>
        {children}
      </TapButton>
    )
  }
  return (
    <div className={styles.film}>
      <Preview key={file.path} path={file.path} showsLength={showsLength} onPick={pick} />
      <TapButton className={styles.again} onTap={pick}>
        重新选择
      </TapButton>
      <UploadState file={file} onRetry={upload.address} />
    </div>
  )
})

interface PreviewProps {
  path: string
  showsLength?: boolean
  onPick: () => Promise<void>
}

function Preview({ path, showsLength, onPick }: PreviewProps) {
  const [seconds, setSeconds] = useState<number | null>(null)
  return (
    <div className={styles.preview}>
      <TapButton aria-label="更换视频" onTap={onPick}>
        <VideoThumbnail
          src={path}
          onLoadedMetadata={({ currentTarget: { duration } }) => setSeconds(Number.isFinite(duration) ? Math.trunc(duration) : null)}
        />
      </TapButton>
      <button type="button" className={styles.play} aria-label="播放视频" onClick={() => showVideo(path)}>
        <PlayIcon />
        {showsLength && seconds}
      </button>
    </div>
  )
}

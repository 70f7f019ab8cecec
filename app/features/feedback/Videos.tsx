import { observer } from 'mobx-react-lite'
import PlayIcon from '~icons/ph/play-fill'
import { Attachment, fileTypes } from '../../services/uploads/Attachment'
import type { Attachments } from '../../services/uploads/Attachments'
import { FileGrid } from '../../ui/media/FileGrid'
import { ImagePickerManager } from '../../ui/media/ImagePickerManager'
import { ImageVideoPreview } from '../../ui/media/ImageVideoPreview'
import { UploadState } from '../../ui/media/UploadState'
import styles from './Videos.module.css'

/** The picked videos with their upload states, and a button to pick another one. */
export const Videos = observer(function Videos({ videos }: { videos: Attachments }) {
  const { list, upload, remove } = videos
  const pick = async () => {
    const picked = await ImagePickerManager.selectVideo()
    return picked ? [new Attachment({ path: picked.path, name: `视频${list.length + 1}.mp4`, type: fileTypes.video })] : []
  }
  return (
    <FileGrid files={list} addText="添加视频" onAdd={() => videos.addPicked(pick())} onRemove={remove}>
      {(video) => (
        <>
          <button
            type="button"
            className={styles.video}
            aria-label={`播放${video.name}`}
            onClick={() => ImageVideoPreview.openPreview([{ url: video.path, type: 'video' }])}
          >
            <PlayIcon />
          </button>
          <UploadState covers file={video} onRetry={() => upload([video])} />
        </>
      )}
    </FileGrid>
  )
})

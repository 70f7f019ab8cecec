import { observer } from 'mobx-react-lite'
import type { Attachment } from '../../services/uploads/Attachment'
import { QLYNetworkImage } from '../images/QLYNetworkImage'
import { FileGrid } from './FileGrid'
import { ImageVideoPreview } from './ImageVideoPreview'
import styles from './PhotoGrid.module.css'
import { UploadState } from './UploadState'

interface PhotoGridProps<Photo> {
  photos: Photo[]
  columns?: number
  max?: number
  addText: string
  onAdd: () => unknown
  onRemove: (photo: Photo) => void
  /** Retries a failed upload. Only for photos that are uploaded before the form is sent. */
  onRetry?: (photo: Photo) => unknown
}

/** The photos of a form, with a tile for adding one. A tap opens them in the viewer. */
export const PhotoGrid = observer(function PhotoGrid<Photo extends { path: string; name: string }>(props: PhotoGridProps<Photo>) {
  const { photos, onRetry, ...grid } = props
  const openViewer = (photo: Photo) =>
    ImageVideoPreview.openPreview(
      photos.map(({ path }) => path),
      photos.indexOf(photo),
      { longPressSave: false },
    )
  return (
    <FileGrid {...grid} files={photos}>
      {(photo) => (
        <>
          <button type="button" className={styles.photo} aria-label={`查看${photo.name}`} onClick={() => openViewer(photo)}>
            <QLYNetworkImage url={photo.path} width="100%" height="100%" alt={photo.name} />
          </button>
          {onRetry && <UploadState covers file={photo as unknown as Attachment} onRetry={() => onRetry(photo)} />}
        </>
      )}
    </FileGrid>
  )
})

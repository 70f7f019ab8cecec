import { observer } from 'mobx-react-lite'
import type { Attachments } from '../../services/uploads/Attachments'
import { PhotoGrid } from './PhotoGrid'

interface UploadedPhotosProps {
  photos: Attachments
  columns?: number
  max?: number
  addText: string
  onAdd: () => Promise<void>
}

/** Photos that are uploaded one by one, with their states. */
export const UploadedPhotos = observer(function UploadedPhotos({ photos: { list, upload, remove }, ...grid }: UploadedPhotosProps) {
  return <PhotoGrid {...grid} photos={list} onRemove={remove} onRetry={(photo) => upload([photo])} />
})

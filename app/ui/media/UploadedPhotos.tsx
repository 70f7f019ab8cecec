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

/** Photos that are uploaded before the form is sent, with the state of each upload. */
export const UploadedPhotos = observer(function UploadedPhotos({ photos: { list, upload, remove }, ...grid }: UploadedPhotosProps) {
  return <PhotoGrid {...grid} photos={list} onRemove={remove} onRetry={(photo) => upload([photo])} />
})

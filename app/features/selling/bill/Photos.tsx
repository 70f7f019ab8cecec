import { observer } from 'mobx-react-lite'
import type { Attachments } from '../../../services/uploads/Attachments'
import { PhotoGrid } from '../../../ui/media/PhotoGrid'

interface PhotosProps {
  photos: Attachments
  most?: number
  addText: string
  onAdd: () => Promise<void>
}

/** Photos on their way to the storage. */
export const Photos = observer(function Photos({ photos: { list, upload, remove }, ...grid }: PhotosProps) {
  return <PhotoGrid {...grid} photos={list} onRemove={remove} onRetry={(photo) => upload([photo])} />
})

import { observer } from 'mobx-react-lite'
import { buildTitle } from '../../../../ui/forms/buildTitle'
import { PhotoGrid } from '../../../../ui/media/PhotoGrid'
import type { EvidenceUploads } from './EvidenceUploads'

export const PhotoUploads = observer(function PhotoUploads({ uploads }: { uploads: EvidenceUploads }) {
  const { list, upload, remove } = uploads.photos
  return (
    <>
      {buildTitle('图片上传', { hasStar: false })}
      <PhotoGrid
        photos={list}
        columns={3}
        addText="添加图片"
        onAdd={uploads.selectPhoto}
        onRemove={remove}
        onRetry={(photo) => upload([photo])}
      />
    </>
  )
})

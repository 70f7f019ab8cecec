import { observer } from 'mobx-react-lite'
import { buildTitle } from '../../../ui/forms/buildTitle'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { FileGrid } from '../../../ui/media/FileGrid'
import { UploadState } from '../../../ui/media/UploadState'
import type { EvidenceUploads } from './EvidenceUploads'

export const PhotoUploads = observer(function PhotoUploads({ uploads }: { uploads: EvidenceUploads }) {
  const { list, upload, remove } = uploads.photos
  return (
    <>
      {buildTitle('图片上传', { hasStar: false })}
      <FileGrid files={list} columns={3} addText="添加图片" onAdd={uploads.selectPhoto} onRemove={remove}>
        {(photo) => (
          <>
            <QLYNetworkImage url={photo.path} width="100%" height="100%" alt={photo.evidenceFileName} />
            <UploadState covers file={photo} onRetry={() => upload([photo])} />
          </>
        )}
      </FileGrid>
    </>
  )
})

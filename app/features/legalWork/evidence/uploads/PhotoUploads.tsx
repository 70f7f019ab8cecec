import { buildTitle } from '../../../../ui/forms/buildTitle'
import { UploadedPhotos } from '../../../../ui/media/UploadedPhotos'
import type { EvidenceUploads } from './EvidenceUploads'

export const PhotoUploads = ({ uploads }: { uploads: EvidenceUploads }) => (
  <>
    {buildTitle('图片上传', { hasStar: false })}
    <UploadedPhotos photos={uploads.photos} columns={3} addText="添加图片" onAdd={uploads.selectPhoto} />
  </>
)

import type { Attachment } from '../../services/uploads/Attachment'
import type { Attachments } from '../../services/uploads/Attachments'
import { createAttachmentUploader } from '../../services/uploads/createAttachmentUploader'
import { buildTitle } from '../../ui/forms/buildTitle'
import { field } from '../../ui/forms/fields'
import { ImagePickerManager } from '../../ui/media/ImagePickerManager'
import { UploadedPhotos } from '../../ui/media/UploadedPhotos'
import { type FeedbackTypes, TypeChoices } from './TypeChoices'
import { Videos } from './Videos'

const maxScreenshots = 8
const upload = createAttachmentUploader('36')
const keysOf = (files: Attachment[]) => files.map(({ url }) => url)

/** A choice between types that the back end offers. */
export const typeField = (title: string, offered: FeedbackTypes) =>
  field<string | null>({
    title,
    empty: null,
    must: false,
    draw: ({ value, change }) => (
      <>
        {buildTitle(title, { hasStar: false })}
        <TypeChoices label={title} offered={offered} chosen={value} onChoose={change} />
      </>
    ),
  })

export const screenshotsField = field<Attachment[]>({
  title: '反馈截图',
  empty: [],
  must: false,
  upload,
  toParams: (files) => ({ imageList: keysOf(files) }),
  draw: ({ title, attachments }) => (
    <>
      {buildTitle(title, { hasStar: false })}
      <UploadedPhotos photos={attachments!} max={maxScreenshots} addText="添加截图" onAdd={() => addScreenshots(attachments!)} />
    </>
  ),
})

const addScreenshots = (photos: Attachments) =>
  photos.addPicked(ImagePickerManager.selectEvidenceMultiImage().then((picked) => picked.slice(0, maxScreenshots - photos.list.length)))

export const videosField = field<Attachment[]>({
  title: '反馈视频',
  empty: [],
  must: false,
  upload,
  toParams: (files) => ({ videoList: keysOf(files) }),
  draw: ({ title, attachments }) => (
    <>
      {buildTitle(title, { hasStar: false })}
      <Videos videos={attachments!} />
    </>
  ),
})

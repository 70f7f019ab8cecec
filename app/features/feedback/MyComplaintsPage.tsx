import { observer } from 'mobx-react-lite'
import PlayIcon from '~icons/ph/play-fill'
import { BasePage } from '../../core/pages/BasePage'
import { useController } from '../../core/pages/NavigatorView'
import { SendButton } from '../../ui/buttons/SendButton'
import { bind } from '../../ui/fields/bind'
import { buildMaxLineTextField } from '../../ui/forms/buildTextField'
import { buildTitle } from '../../ui/forms/buildTitle'
import { FieldCard, RowCards } from '../../ui/forms/RowCard'
import { FileGrid } from '../../ui/media/FileGrid'
import { ImageVideoPreview } from '../../ui/media/ImageVideoPreview'
import { PhotoGrid } from '../../ui/media/PhotoGrid'
import { UploadState } from '../../ui/media/UploadState'
import { MyComplaintsController } from './MyComplaintsController'
import styles from './MyComplaintsPage.module.css'
import { mostPhotos } from './mostPhotos'
import { TypeChoices } from './TypeChoices'

/** What the user has to say about the apps. */
export const MyComplaintsPage = observer(function MyComplaintsPage() {
  const controller = useController(MyComplaintsController)
  const { feedbackTypes, appTypes, photos, videos } = controller
  const { remove, upload } = controller.attachments
  return (
    <BasePage title="我要反馈" bottom={<SendButton text="提交反馈" send={controller.staffFeedback} />}>
      <RowCards>
        <FieldCard>
          {buildTitle('反馈类型', { hasStar: false })}
          <TypeChoices
            label="反馈类型"
            types={feedbackTypes}
            chosen={controller.form.feedbackType}
            onChoose={(type) => (controller.form.feedbackType = type)}
          />
          {buildTitle('应用类型', { hasStar: false })}
          <TypeChoices
            label="应用类型"
            types={appTypes}
            chosen={controller.form.appType}
            onChoose={(type) => (controller.form.appType = type)}
          />
          {buildTitle('反馈内容')}
          {buildMaxLineTextField({ ...bind(controller.form, 'content'), hintText: '请输入内容', minLines: 5, maxLines: 6 })}
          {buildTitle('反馈截图', { hasStar: false })}
          <PhotoGrid
            photos={photos}
            most={mostPhotos}
            addText="添加截图"
            onAdd={controller.selectPhoto}
            onRemove={remove}
            onRetry={(photo) => upload([photo])}
          />
          {buildTitle('反馈视频', { hasStar: false })}
          <FileGrid files={videos} addText="添加视频" onAdd={controller.selectVideo} onRemove={remove}>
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
        </FieldCard>
      </RowCards>
    </BasePage>
  )
})

import { observer } from 'mobx-react-lite'
import { BasePage } from '../../core/pages/BasePage'
import { useController } from '../../core/pages/NavigatorView'
import { SendButton } from '../../ui/buttons/SendButton'
import { bind } from '../../ui/fields/bind'
import { buildMaxLineTextField } from '../../ui/forms/buildTextField'
import { FieldCard, RowCards } from '../../ui/forms/RowCard'
import { PhotoGrid } from '../../ui/media/PhotoGrid'
import { mostPhotos } from './mostPhotos'
import { ReportController } from './ReportController'
import styles from './ReportPage.module.css'

/** Reports a chat to the platform. */
export const ReportPage = observer(function ReportPage() {
  const controller = useController(ReportController)
  return (
    <BasePage title="举报">
      <RowCards>
        <FieldCard>
          <h2 className={styles.title}>
            举报名称：<span className={styles.name}>{controller.reportName}</span>
          </h2>
          <h2 className={styles.title}>举报内容描述</h2>
          {buildMaxLineTextField({ ...bind(controller.form, 'content'), hintText: '请描述您的内容', minLines: 5, maxLines: 6 })}
          <h2 className={styles.title}>证据截图</h2>
          <PhotoGrid
            photos={controller.form.images}
            most={mostPhotos}
            addText="添加截图"
            onAdd={controller.selectPhoto}
            onRemove={controller.remove}
          />
        </FieldCard>
        <SendButton text="提交" send={controller.submitAppComplain} />
      </RowCards>
    </BasePage>
  )
})

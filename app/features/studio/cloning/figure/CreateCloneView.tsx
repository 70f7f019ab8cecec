import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../../core/pages/BasePage'
import { useController } from '../../../../core/pages/NavigatorView'
import { FormRows } from '../../../../ui/forms/FormRows'
import { FieldCard, RowCards } from '../../../../ui/forms/RowCard'
import { Requirements } from '../../shared/Requirements'
import { SubmitBar } from '../../shared/SubmitBar'
import { VideoInput } from '../../shared/VideoInput'
import { maxCloneMegabytes } from '../maxCloneMegabytes'
import { CreateCloneController } from './CreateCloneController'

const requirements = {
  '视频方向：': '横向或纵向',
  '分辨率：': '360p-4K',
  '文件格式：': 'mp4，mov',
  '文件大小：': `小于${maxCloneMegabytes}MB`,
  '视频时长：': '5秒-5分钟',
}

export const CreateCloneView = observer(function CreateCloneView() {
  const { form, label, addFigure, videoFile } = useController(CreateCloneController)
  return (
    <BasePage title="克隆形象" bottom={<SubmitBar text={label} onSubmit={addFigure} />}>
      <RowCards>
        <FieldCard>
          <FormRows form={form} />
        </FieldCard>
        <FieldCard>
          <VideoInput upload={videoFile}>
            <span>上传单人视频（建议用不说话视频）</span>
            <span>注意每一帧都要有露脸，侧脸幅度不可过大</span>
          </VideoInput>
          <Requirements title="视频要求：" facts={requirements} />
        </FieldCard>
      </RowCards>
    </BasePage>
  )
})

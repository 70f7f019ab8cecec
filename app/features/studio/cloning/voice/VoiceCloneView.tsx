import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../../core/pages/BasePage'
import { useController } from '../../../../core/pages/NavigatorView'
import { buildTitle } from '../../../../ui/forms/buildTitle'
import { FormRows } from '../../../../ui/forms/FormRows'
import { FieldCard, RowCards } from '../../../../ui/forms/RowCard'
import { Requirements } from '../../shared/Requirements'
import { SubmitBar } from '../../shared/SubmitBar'
import { SoundPanel } from '../../sound/SoundPanel'
import { maxCloneMegabytes } from '../maxCloneMegabytes'
import { ReferenceText } from './ReferenceText'
import { VoiceCloneController } from './VoiceCloneController'

const requirements = {
  '声道数：': '双声道',
  '采样位数：': '16bit',
  '采样率：': '大于16000Hz',
  '音频时长：': '10秒-30秒',
  '文件格式：': 'mp3',
  '文件大小：': `小于${maxCloneMegabytes}MB`,
}

export const VoiceCloneView = observer(function VoiceCloneView() {
  const { form, label, addVoice, sound, playback, voiceText } = useController(VoiceCloneController)
  return (
    <BasePage title="音色克隆" bottom={<SubmitBar text={label} onSubmit={addVoice} />}>
      <RowCards>
        <FieldCard>
          <FormRows form={form} only={['voiceName']} />
        </FieldCard>
        <FieldCard>
          {buildTitle('上传音频')}
          <SoundPanel sound={sound} playback={playback} />
          <ReferenceText text={voiceText.value} onChange={() => voiceText.load()} />
          <Requirements title="音频要求：" facts={requirements} />
        </FieldCard>
        <FieldCard>
          <FormRows form={form} except={['voiceName']} />
        </FieldCard>
      </RowCards>
    </BasePage>
  )
})

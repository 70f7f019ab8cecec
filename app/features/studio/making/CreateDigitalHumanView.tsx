import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { FormRows } from '../../../ui/forms/FormRows'
import { FieldCard, RowCards } from '../../../ui/forms/RowCard'
import { Requirements } from '../shared/Requirements'
import { SubmitBar } from '../shared/SubmitBar'
import { SoundPanel } from '../sound/SoundPanel'
import { CreateDigitalHumanController } from './CreateDigitalHumanController'
import { speechModes } from './speechModes'

const requirements = { '音频时长：': '10秒-3分钟', '文件格式：': 'mp3、m4a、wav' }

export const CreateDigitalHumanView = observer(function CreateDigitalHumanView() {
  const { form, label, sound, playback, addDigitalHumanVideo } = useController(CreateDigitalHumanController)
  return (
    <BasePage title="创建数字人视频" bottom={<SubmitBar text={label} onSubmit={addDigitalHumanVideo} />}>
      <RowCards>
        <FieldCard>
          <FormRows form={form} only={['name']} />
        </FieldCard>
        <FormRows form={form} only={['figure']} />
        <FieldCard>
          <FormRows form={form} only={['voiceType', 'text']} />
          {form.values.voiceType === speechModes.sound && (
            <>
              <SoundPanel sound={sound} playback={playback} />
              <Requirements title="音频要求：" facts={requirements} />
            </>
          )}
        </FieldCard>
        <FormRows form={form} only={['voice']} />
      </RowCards>
    </BasePage>
  )
})

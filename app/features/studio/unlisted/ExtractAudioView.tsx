import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { BaseController } from '../../../core/BaseController'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { bind } from '../../../ui/fields/bind'
import { buildMaxLineTextField } from '../../../ui/forms/buildTextField'
import styles from './unlisted.module.css'

class ExtractAudioController extends BaseController {
  @observable accessor link = ''
}

/** A form to extract the sound of a video. It can't be sent yet. */
export const ExtractAudioView = observer(function ExtractAudioView() {
  const controller = useController(ExtractAudioController)
  const bottom = (
    <div className={styles.bottom}>
      <CustomButton text="会员免费创作" className={styles.create} />
      <p>剩余99次会员文案创作</p>
    </div>
  )
  return (
    <BasePage title="视频提取音频" background="var(--surface)" bottom={bottom}>
      <section className={styles.panel}>
        <h2>视频链接</h2>
        {buildMaxLineTextField({
          ...bind(controller, 'link'),
          keyboardType: 'url',
          hintText: '请输入视频链接',
          maxLines: 6,
          'aria-label': '视频链接',
        })}
      </section>
    </BasePage>
  )
})

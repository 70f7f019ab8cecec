import { observer } from 'mobx-react-lite'
import { BaseController } from '../../../core/BaseController'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { StudioFile } from '../shared/StudioFile'
import { VideoInput } from '../shared/VideoInput'
import styles from './unlisted.module.css'

class AuthorizedVideoController extends BaseController {
  readonly videoFile = new StudioFile(this, 'consent')
}

const instruction = '将文中【真实姓名】替换成你的姓名'

/** A page to upload a video in which the user consents to being cloned. The video is not used yet. */
export const AuthorizedVideoView = observer(function AuthorizedVideoView() {
  const { videoFile } = useController(AuthorizedVideoController)
  const bottom = (
    <div className={styles.bottom}>
      <CustomButton text="提交" className={styles.send} />
    </div>
  )
  return (
    <BasePage title="授权视频" bottom={bottom}>
      <section className={styles.panel}>
        <p>管理我的账户</p>
        <h2>确认授权</h2>
        <em>{instruction}</em>
      </section>
      <section className={`${styles.panel} ${styles.film}`}>
        <VideoInput upload={videoFile} showsLength>
          <em>{instruction}</em>
        </VideoInput>
      </section>
    </BasePage>
  )
})

import { copyContext } from '../../../../core/helpers/copyContext'
import { showTextToast } from '../../../../core/pages/toast'
import { CustomButton } from '../../../../ui/buttons/CustomButton'
import { showVideo } from '../../shared/showVideo'
import styles from './showFinishedVideo.module.css'
import { saveVideo } from './showVideoMenu'

/** Plays a video, with buttons to download it. */
export function showFinishedVideo(link: string | null) {
  if (!link) return showTextToast('视频链接有误，请稍后重试')
  showVideo(link, {
    title: '视频预览',
    children: (
      <>
        <div className={styles.buttons}>
          <CustomButton text="复制下载地址" kind="outline" onTap={() => copyContext(link)} />
          <CustomButton text="下载视频" onTap={() => saveVideo(link)} />
        </div>
        <p className={styles.note}>下载链接有效期24小时，请及时下载</p>
      </>
    ),
  })
}

import { copyContext } from '../../../../core/helpers/copyContext'
import { showTextToast } from '../../../../core/pages/toast'
import { CustomButton } from '../../../../ui/buttons/CustomButton'
import { showFilm } from '../../shared/showFilm'
import { saveFilm } from './showFilmOperations'
import styles from './showMadeFilm.module.css'

/** Plays a video, with buttons to download it. */
export function showMadeFilm(link: string | null) {
  if (!link) return showTextToast('视频链接有误，请稍后重试')
  showFilm(link, {
    title: '视频预览',
    children: (
      <>
        <div className={styles.buttons}>
          <CustomButton text="复制下载地址" kind="outline" onTap={() => copyContext(link)} />
          <CustomButton text="下载视频" onTap={() => saveFilm(link)} />
        </div>
        <p className={styles.note}>下载链接有效期24小时，请及时下载</p>
      </>
    ),
  })
}

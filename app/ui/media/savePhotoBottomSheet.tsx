import { navigator } from '../../core/pages/navigator'
import { showSheet } from '../sheets/showSheet'
import { SavePhoto } from './SavePhoto'
import styles from './savePhotoBottomSheet.module.css'

/** Offers to save the image or video in the viewer, or to close the viewer. */
export async function savePhotoBottomSheet(url: string, isPicture: boolean) {
  const viewer = navigator.routes.at(-1)
  const { closed } = showSheet<'save' | 'leave'>(
    (close) => (
      <div className={styles.rows}>
        <button type="button" onClick={() => close('save')}>
          保存到相册
        </button>
        <button type="button" onClick={() => close()}>
          取消
        </button>
        <button type="button" onClick={() => close('leave')}>
          返回
        </button>
      </div>
    ),
    { label: '保存到相册' },
  )
  const choice = await closed
  if (choice === 'leave' && viewer) navigator.close(viewer)
  if (choice === 'save') await (isPicture ? SavePhoto.saveNetworkImg(url) : SavePhoto.saveVideo(url))
}

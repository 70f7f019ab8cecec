import type { ReactNode } from 'react'
import { useRoute } from '../../core/pages/NavigatorView'
import { navigator } from '../../core/pages/navigator'
import { QLYNetworkImage } from '../images/QLYNetworkImage'
import styles from './Preview.module.css'
import type { PreviewSourceEntity } from './PreviewSourceEntity'
import { savePhotoBottomSheet } from './savePhotoBottomSheet'
import { useZoom } from './useZoom'
import type { ZoomActions } from './Zoom'

interface PreviewImageItemProps extends Pick<ZoomActions, 'onSwipe'> {
  source: PreviewSourceEntity
  /** Whether this is the visible image. Zoom is reset for the others. */
  isFocus?: boolean
  /** Whether a long press offers to save the image. */
  longPressSave?: boolean
}

/** An image that can be zoomed. A tap closes the viewer. */
export function PreviewImageItem({ source, isFocus = true, longPressSave = true, onSwipe }: PreviewImageItemProps) {
  const route = useRoute()
  const offerToSave = () => void savePhotoBottomSheet(source.url, (source.type ?? 'image') === 'image')
  const zoomRef = useZoom({
    isFocus,
    onTap: () => navigator.close(route),
    onLongPress: longPressSave ? offerToSave : undefined,
    onSwipe,
  })
  return (
    <div ref={zoomRef} className={styles.item}>
      {source.localPath ? <Picture url={source.localPath} missing={<Picture url={source.url} />} /> : <Picture url={source.url} />}
    </div>
  )
}

const Picture = (imageProps: { url: string; missing?: ReactNode }) => (
  <QLYNetworkImage {...imageProps} width="100%" height="100%" fit="contain" className={styles.picture} />
)

import { publicFileUrl } from '../../services/files/fileHosts'
import { QLYNetworkImage } from '../images/QLYNetworkImage'
import styles from './Banner.module.css'

interface BannerProps {
  name: string
  /** Path of the image on the file host. */
  file: string
  onTap: () => void
}

/** A wide image that opens a page. */
export function Banner({ name, file, onTap }: BannerProps) {
  return (
    <button type="button" className={styles.banner} onClick={onTap}>
      <QLYNetworkImage url={publicFileUrl(file)} width="100%" alt={name} className={styles.picture} />
    </button>
  )
}

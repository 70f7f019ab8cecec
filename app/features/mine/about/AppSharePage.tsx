import { useState } from 'react'
import ShareIcon from '~icons/ph/share-network'
import { BasePage } from '../../../core/BasePage'
import { useRoute } from '../../../core/NavigatorView'
import { publicFile } from '../../../services/files/fileHosts'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { Zoom } from '../../../ui/media/Zoom'
import styles from './AppSharePage.module.css'
import { showPosterShareSheet } from './showPosterShareSheet'

const mostScale = 3

/** The download poster of the staff's app, or, unless its argument is true, of the customers'. */
export function AppSharePage() {
  const isStaffApp = useRoute().args === true
  const poster = publicFile(isStaffApp ? 'static/sale_download.jpg' : 'static/user_download.jpg')
  const [zoom] = useState(() => Object.assign(new Zoom(), { mostScale }))
  const share = (
    <button type="button" className={styles.share} aria-label="分享" onClick={() => showPosterShareSheet(poster)}>
      <ShareIcon />
    </button>
  )
  return (
    <BasePage title={isStaffApp ? '分享协作端APP ' : '分享用户端APP'} right={share}>
      <div ref={zoom.connect} className={styles.frame}>
        <QLYNetworkImage url={poster} width="100%" height="100%" fit="contain" alt="下载海报" className={styles.poster} />
      </div>
    </BasePage>
  )
}

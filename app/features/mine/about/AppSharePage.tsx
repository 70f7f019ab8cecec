import { useState } from 'react'
import ShareIcon from '~icons/ph/share-network'
import { BasePage } from '../../../core/pages/BasePage'
import { useRoute } from '../../../core/pages/NavigatorView'
import { publicFileUrl } from '../../../services/files/fileHosts'
import { WechatTools } from '../../../services/WechatTools'
import { TitleButton } from '../../../ui/buttons/TitleButton'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { Zoom } from '../../../ui/media/Zoom'
import { showShareSheet } from '../../../ui/sheets/showShareSheet'
import styles from './AppSharePage.module.css'

/** The download poster of the staff's app if the page's argument is true, otherwise of the customers' app. */
export function AppSharePage() {
  const isStaffApp = useRoute().args === true
  const poster = publicFileUrl(isStaffApp ? 'static/sale_download.jpg' : 'static/user_download.jpg')
  const [zoom] = useState(() => new Zoom({ maxScale: 3 }))
  const share = () => showShareSheet((scene) => WechatTools.wechatShareNetImage(poster, scene))
  return (
    <BasePage
      title={isStaffApp ? '分享协作端APP ' : '分享用户端APP'}
      right={<TitleButton label="分享" icon={<ShareIcon />} onTap={share} />}
    >
      <div ref={zoom.connect} className={styles.frame}>
        <QLYNetworkImage url={poster} width="100%" height="100%" fit="contain" alt="下载海报" className={styles.poster} />
      </div>
    </BasePage>
  )
}

import MomentsIcon from '~icons/ph/aperture-fill'
import WechatIcon from '~icons/ph/wechat-logo-fill'
import { WechatTools } from '../../services/WechatTools'
import styles from './ShareRow.module.css'

/** Buttons at the bottom of a page that share its URL. */
export function ShareRow({ url, title }: { url: string; title: string }) {
  return (
    <div className={styles.row}>
      <button type="button" aria-label="分享到朋友圈" onClick={() => WechatTools.wechatShareLink('timeLine', url, title)}>
        <MomentsIcon color="var(--orange)" />
      </button>
      <button type="button" aria-label="分享到微信" onClick={() => WechatTools.wechatShareLink('session', url, title)}>
        <WechatIcon color="#07c160" />
      </button>
    </div>
  )
}

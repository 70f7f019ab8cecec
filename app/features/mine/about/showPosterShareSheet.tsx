import MomentsIcon from '~icons/ph/aperture-fill'
import WechatIcon from '~icons/ph/wechat-logo-fill'
import CloseIcon from '~icons/ph/x'
import { WechatTools } from '../../../services/WechatTools'
import { showSheet } from '../../../ui/sheets/showSheet'
import styles from './ShareSheet.module.css'

const title = '分享至'

/** Sends a picture to people in WeChat. It stays open, so that both ways can be taken. */
export function showPosterShareSheet(address: string) {
  showSheet(
    (close) => (
      <div className={styles.sheet}>
        <h2>{title}</h2>
        <button type="button" className={styles.close} aria-label="关闭" onClick={() => close()}>
          <CloseIcon />
        </button>
        <button type="button" className={styles.target} onClick={() => void WechatTools.wechatShareNetImage(address)}>
          <WechatIcon color="#07c160" />
          微信
        </button>
        <button type="button" className={styles.target} onClick={() => void WechatTools.wechatShareNetImage(address, 'moments')}>
          <MomentsIcon color="#ff8a1f" />
          朋友圈
        </button>
      </div>
    ),
    { label: title },
  )
}

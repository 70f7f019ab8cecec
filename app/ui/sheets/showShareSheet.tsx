import MomentsIcon from '~icons/ph/aperture-fill'
import WechatIcon from '~icons/ph/wechat-logo-fill'
import { ClosableHeader } from '../overlays/ClosableHeader'
import styles from './showShareSheet.module.css'
import { showSheet } from './showSheet'

const title = '分享至'

/**
 * Shares something in a WeChat chat or in Moments: `showShareSheet((scene) => WechatTools.wechatShareNetImage(poster, scene))`.
 * The sheet stays open, so that the user can do both.
 */
export function showShareSheet(share: (scene: 'chat' | 'moments') => unknown) {
  showSheet(
    (close) => (
      <>
        <ClosableHeader title={title} onClose={close} />
        <div className={styles.targets}>
          <button type="button" className={styles.target} onClick={() => share('chat')}>
            <WechatIcon color="#07c160" />
            微信
          </button>
          <button type="button" className={styles.target} onClick={() => share('moments')}>
            <MomentsIcon color="var(--orange)" />
            朋友圈
          </button>
        </div>
      </>
    ),
    { label: title },
  )
}

import MomentsIcon from '~icons/ph/aperture-fill'
import WechatIcon from '~icons/ph/wechat-logo-fill'
import CloseIcon from '~icons/ph/x'
import { domains } from '../../core/domains'
import { WechatTools } from '../../services/WechatTools'
import { showSheet } from '../../ui/sheets/showSheet'
import styles from './sharing.module.css'

const title = '法律问题，问Quillory'
const description = '法律咨询、合同审核、合同定制、案件咨询，平台服务有保障'

function shareApp(type: 'session' | 'timeLine') {
  return WechatTools.wechatShareLink(type, `${domains.h5Domain?.domainUrl}/invite_download`, title, { description })
}

/** Invites others to the app. It stays open, so that both ways can be taken. */
export function showAppShareSheet() {
  showSheet(
    (close) => (
      <div className={styles.sheet}>
        <h2>分享至</h2>
        <button type="button" className={styles.close} aria-label="关闭" onClick={() => close()}>
          <CloseIcon />
        </button>
        <button type="button" className={styles.target} onClick={() => shareApp('session')}>
          <WechatIcon className={styles.wechat} />
          微信
        </button>
        <button type="button" className={styles.target} onClick={() => shareApp('timeLine')}>
          <MomentsIcon className={styles.moments} />
          朋友圈
        </button>
      </div>
    ),
    { label: '分享至' },
  )
}

import { StorageManager } from '../../core/account/StorageManager'
import { AgreePrivacy } from '../../core/events'
import { openPrivacyPolicy, openUserAgreement } from '../../ui/agreements'
import { DialogBody } from '../../ui/dialogs/DialogBody'
import { DialogButtons } from '../../ui/dialogs/DialogButtons'
import { LinkedText } from '../../ui/LinkedText'
import styles from './FirstLaunchCard.module.css'
import { LoginBackground } from './LoginBackground'

const title = 'Quillory平台协议规范'

function closeCard() {
  StorageManager.isFirstLaunch = false
}

function agree() {
  AgreePrivacy.fire('agree')
  closeCard()
}

/** The terms, shown only at the first start. Both buttons open the login form. */
export function FirstLaunchCard() {
  return (
    <LoginBackground label={title}>
      <div className={styles.dimmed}>
        <section className={styles.card} aria-label={title}>
          <DialogBody title={title}>
            <ol className={styles.terms}>
              <li>1、我们会遵循隐私政策收集、使用信息，但不会强制捆绑;</li>
              <li>2、在仅浏览时，为保证账号登录安全以及信息安全，我们会收集设备信息与日志信息;</li>
              <li>3、地址位置信息、摄像头、麦克风、相册权限均需要经过授权才会为实现功能或服务时使用。</li>
            </ol>
            <LinkedText text="您可阅读《用户协议》和" link="《用户协议》" onTap={() => openUserAgreement({ color: true })} />
            <LinkedText
              text="《隐私政策》了解详细信息，如您同意，请点击“同意”开始接受我们的服务Quillory将竭力保障您的合法权益与信息安全"
              link="《隐私政策》"
              onTap={() => openPrivacyPolicy({ color: true })}
            />
          </DialogBody>
          <DialogButtons
            buttons={[
              { text: '不同意', onTap: closeCard },
              { text: '同意', onTap: agree, primary: true },
            ]}
          />
        </section>
      </div>
    </LoginBackground>
  )
}

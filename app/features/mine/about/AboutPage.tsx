import { StorageManager } from '../../../core/account/StorageManager'
import { CheckVersionUpdate } from '../../../core/events'
import { BasePage } from '../../../core/pages/BasePage'
import { links } from '../../../platform/links'
import { openPrivacyPolicy, openUserAgreement } from '../../../ui/agreements'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { CardRow, RowCard } from '../../../ui/forms/RowCard'
import styles from './AboutPage.module.css'

const hotline = import.meta.env.VITE_SERVICE_HOTLINE as string

export function AboutPage() {
  return (
    <BasePage title="关于我们">
      <div className={styles.page}>
        <img src="/icons/icon.svg" alt="" className={styles.logo} />
        <h2>Quillory</h2>
        <p>当前版本:{StorageManager.appInfoEntity?.version}</p>
        <p className={styles.description}>Quillory协作端是一款为了帮助业务员更好服务用户的协作平台，提高Quillory的服务质量。</p>
        <RowCard>
          <CardRow title="版本更新" onTap={() => CheckVersionUpdate.fire('versionUpdate')} />
          <CardRow title="Quillory用户协议" onTap={() => openUserAgreement({ color: true })} />
          <CardRow title="Quillory隐私协议" onTap={() => openPrivacyPolicy({ color: true })} />
        </RowCard>
        <CustomButton text="联系客服" kind="secondary" onTap={() => links.dial(hotline)} className={styles.call} />
      </div>
    </BasePage>
  )
}

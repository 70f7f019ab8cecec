import { observer } from 'mobx-react-lite'
import UpdateIcon from '~icons/ph/arrow-circle-up'
import OfficeIcon from '~icons/ph/briefcase-fill'
import FeedbackIcon from '~icons/ph/chat-centered-text'
import SettingsIcon from '~icons/ph/gear-six'
import AboutIcon from '~icons/ph/info'
import ShareIcon from '~icons/ph/share-network'
import ToolsIcon from '~icons/ph/squares-four-fill'
import { StorageManager } from '../../core/account/StorageManager'
import { CheckVersionUpdate } from '../../core/events'
import { useController } from '../../core/pages/NavigatorView'
import { pushNamed } from '../../core/pages/navigator'
import { domains } from '../../core/requests/domains'
import { BlueTopPage } from '../../ui/BlueTopPage'
import { AcceptOrdersBanner } from '../../ui/banners/AcceptOrdersBanner'
import { CardRow, RowCard } from '../../ui/forms/RowCard'
import { EntryCard } from './EntryCard'
import { visibleOffice, visibleTools } from './entries'
import { MineController } from './MineController'
import styles from './MinePage.module.css'
import { SignOutButton } from './SignOutButton'
import { UserCard } from './UserCard'

function shareUserApp() {
  const url = `${domains.h5Domain?.domainUrl ?? ''}/invite_download?app=true`
  void pushNamed('/webView', { args: { url, title: 'app分享', thirdLink: true, isShare: true } })
}

/** The "me" tab: the user's account, tools and settings. */
export const MinePage = observer(function MinePage() {
  const controller = useController(MineController)
  return (
    <BlueTopPage title="我的" onRefresh={controller.onRefresh} className={styles.cards}>
      <UserCard user={StorageManager.userLoginEntity} onTap={controller.openAccount} />
      <EntryCard title="工具" Icon={ToolsIcon} entries={visibleTools()} />
      <EntryCard title="办公" Icon={OfficeIcon} entries={visibleOffice()} />
      <RowCard>
        <CardRow title="关于Quillory" leftIcon={<AboutIcon />} onTap={() => void pushNamed('/about')} />
        <CardRow
          title="版本更新"
          leftIcon={<UpdateIcon />}
          subWidget={<Version />}
          onTap={() => CheckVersionUpdate.fire('versionUpdate')}
        />
        <CardRow title="设置" leftIcon={<SettingsIcon />} onTap={() => void pushNamed('/systemSet')} />
      </RowCard>
      <RowCard>
        <CardRow title="我要反馈" leftIcon={<FeedbackIcon />} onTap={() => void pushNamed('/complaints')} />
        <CardRow title="分享协作端APP" leftIcon={<ShareIcon />} onTap={() => void pushNamed('/appShare', { args: true })} />
        <CardRow title="分享用户端APP" leftIcon={<ShareIcon />} onTap={shareUserApp} />
      </RowCard>
      <AcceptOrdersBanner />
      <SignOutButton controller={controller} />
    </BlueTopPage>
  )
})

const Version = observer(function Version() {
  return (
    <span className={styles.version}>
      V{StorageManager.appInfoEntity?.version}
      {StorageManager.hasNewVersion && <span className={styles.dot} role="img" aria-label="有新版本" />}
    </span>
  )
})

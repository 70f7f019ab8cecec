import { observer } from 'mobx-react-lite'
import RulesIcon from '~icons/ph/book-open-text-duotone'
import ArrowIcon from '~icons/ph/caret-right'
import IdentityIcon from '~icons/ph/identification-card-duotone'
import QuestionsIcon from '~icons/ph/question-duotone'
import BadgeIcon from '~icons/ph/seal-check-fill'
import { StorageManager } from '../../../core/account/StorageManager'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { domains } from '../../../core/requests/domains'
import type { UserLoginEntity } from '../../../records/user'
import { BackButton } from '../../../ui/buttons/BackButton'
import { CardRow, RowCard } from '../../../ui/forms/RowCard'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { PullRefreshWidget } from '../../../ui/lists/PullRefreshWidget'
import { openArticle } from '../shared/openArticle'
import { underReviewStatus } from '../shared/underReviewStatus'
import { BillMineController } from './BillMineController'
import styles from './BillMinePage.module.css'

const authenticationTexts: Record<string, string> = { 1: '个人认证', 2: '律师认证' }

export function authenticationText({ autherizedStatus, autherizedUserType }: Partial<UserLoginEntity> = {}) {
  if (autherizedStatus === '2') return authenticationTexts[autherizedUserType ?? ''] ?? '企业认证'
  return autherizedStatus === underReviewStatus ? '审核中' : '未认证'
}

/** The personal tab of the marketplace, with the user's balance, their verification and the rules. */
export const BillMinePage = observer(function BillMinePage() {
  const user = StorageManager.userLoginEntity
  const { balance, leave, refresh, openWallet, authenticate } = useController(BillMineController)
  return (
    <BasePage label="我的" barBackground="#dbe8ff">
      <PullRefreshWidget onRefresh={refresh}>
        <div className={styles.page}>
          <BackButton className={styles.back} onTap={leave} />
          <header className={styles.head}>
            <div className={styles.words}>
              <h1>{user?.nickname}</h1>
              <span className={styles.authentication}>
                <BadgeIcon />
                {authenticationText(user ?? {})}
              </span>
            </div>
            <QLYNetworkImage url={user?.avatar} width={66} height={66} shape="circle" isHeadImg />
          </header>
          <button type="button" className={styles.balance} onClick={openWallet}>
            <span>
              账户余额(元)
              <strong>{balance ?? '0'}</strong>
            </span>
            <ArrowIcon />
          </button>
          <RowCard>
            <CardRow title="实名认证" leftIcon={<IdentityIcon />} onTap={authenticate} />
            <CardRow title="平台规则" leftIcon={<RulesIcon />} onTap={() => openArticle(domains.marketRulesUrl)} />
            <CardRow title="常见问题" leftIcon={<QuestionsIcon />} onTap={() => openArticle(domains.marketQuestionsUrl)} />
          </RowCard>
        </div>
      </PullRefreshWidget>
    </BasePage>
  )
})

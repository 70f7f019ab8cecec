import { observer } from 'mobx-react-lite'
import ArrowIcon from '~icons/ph/caret-right'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { pushNamed } from '../../../core/pages/navigator'
import { domains } from '../../../core/requests/domains'
import { SendButton } from '../../../ui/buttons/SendButton'
import { TitleTextButton } from '../../../ui/buttons/TitleTextButton'
import { showBillSureDialog } from '../../../ui/dialogs/showBillSureDialog'
import { FormRows } from '../../../ui/forms/FormRows'
import { FieldCard, RowCard, RowCards } from '../../../ui/forms/RowCard'
import { openArticle } from '../shared/openArticle'
import { SafetyNotice } from '../shared/SafetyNotice'
import { publishingAgreement } from './agreement'
import { PublishBillController } from './PublishBillController'
import styles from './PublishBillPage.module.css'

const detailsField = 'caseDetails'

const authenticationButton = <TitleTextButton text="实名认证" icon={<ArrowIcon />} onTap={() => pushNamed('/realAuth')} />

export const PublishBillPage = observer(function PublishBillPage() {
  const { form, publish } = useController(PublishBillController)
  return (
    <BasePage
      title="发布订单"
      right={authenticationButton}
      top={<SafetyNotice>实名后将给予其排序优先和推送优先的权益，请积极实名认证</SafetyNotice>}
      bottom={<SendButton text="发布" send={publish} />}
    >
      <RowCards>
        <RowCard>
          <FormRows form={form} look="rows" except={[detailsField]} />
        </RowCard>
        <FieldCard>
          <FormRows form={form} only={[detailsField]} />
          <p className={styles.hint}>（公开可见，请勿泄露当事人信息）</p>
        </FieldCard>
        <p className={styles.invoices}>平台不向发单方开具发票，如需要开具发票的用户向应征律师申请</p>
        <div className={styles.links}>
          <button type="button" onClick={() => showBillSureDialog(publishingAgreement, '用户发单协议', { bottomBtn: false })}>
            《用户发单协议》
          </button>
          <button type="button" onClick={() => openArticle(domains.marketQuestionsUrl)}>
            常见问题
          </button>
        </div>
      </RowCards>
    </BasePage>
  )
})

import { observer } from 'mobx-react-lite'
import TipIcon from '~icons/ph/lightbulb-duotone'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { domains } from '../../../core/requests/domains'
import { SendButton } from '../../../ui/buttons/SendButton'
import { FormRows } from '../../../ui/forms/FormRows'
import { FieldCard, RowCard, RowCards } from '../../../ui/forms/RowCard'
import { openArticle } from '../shared/openArticle'
import { EnlistController } from './EnlistController'
import styles from './EnlistPage.module.css'

const tips = [
  '您可在报价说明中写明：',
  '1.费用所包含的事项/不包含事项',
  '2.是否需要其他手续/文件',
  '3.若订单因不可抗力未能完成，是否需要支付部分费用',
  '4.其他细节事项请在发单人联系您时详细沟通，请保留好文字沟通细节，以便在订单出现纠纷时提交给Quillory作为纠纷处理依据',
]

export const EnlistPage = observer(function EnlistPage() {
  const { form, offer } = useController(EnlistController)
  return (
    <BasePage title="应征" bottom={<SendButton text="确定" send={offer} />}>
      <RowCards>
        <RowCard>
          <FormRows form={form} look="rows" except={['priceDescription']} />
        </RowCard>
        <FieldCard>
          <FormRows form={form} only={['priceDescription']} />
          <p className={styles.note}>（请填写不少于3个字）</p>
        </FieldCard>
        <section className={styles.tips}>
          <h2>
            <TipIcon />
            操作提示
          </h2>
          {tips.map((tip) => (
            <p key={tip}>{tip}</p>
          ))}
        </section>
        <button type="button" className={styles.agreement} onClick={() => openArticle(domains.marketFeesUrl, 'Quillory')}>
          确定表示您已阅读并同意<span>《平台收费协议》</span>
        </button>
      </RowCards>
    </BasePage>
  )
})

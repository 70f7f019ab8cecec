import { observer } from 'mobx-react-lite'
import { timeText } from '../../../core/helpers/timeText'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { SendButton } from '../../../ui/buttons/SendButton'
import { FormRows } from '../../../ui/forms/FormRows'
import { FieldCard, RowCard, RowCards } from '../../../ui/forms/RowCard'
import { TryAgainLine } from '../../../ui/lists/TryAgainLine'
import { PersonCard } from '../shared/PersonCard'
import { BillFeedBackController } from './BillFeedBackController'
import styles from './BillFeedBackPage.module.css'

export const BillFeedBackPage = observer(function BillFeedBackPage() {
  const { form, order: source, send } = useController(BillFeedBackController)
  const order = source.value
  return (
    <BasePage title="投诉律师" bottom={<SendButton text="提交申请" send={send} />}>
      <RowCards>
        <RowCard>
          <PersonCard
            avatar={order?.lawAvatar}
            name={order?.lawNickname}
            about={order?.lawOffice && `律师-${order.lawOffice}`}
            mobile={order?.lawMobile ?? null}
          />
        </RowCard>
        <section className={styles.order}>
          <strong>关联订单</strong>
          <span>{order?.orderNo}</span>
          <span>
            {order?.cityName} {order?.profession}
          </span>
          <time>{timeText(order?.createTime)}</time>
        </section>
        <TryAgainLine source={source} />
        <FieldCard>
          <FormRows form={form} />
        </FieldCard>
      </RowCards>
    </BasePage>
  )
})

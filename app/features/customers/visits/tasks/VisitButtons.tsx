import type { ExternalTaskNewRecords } from '../../../../records/outboundVisits'
import { TapButton } from '../../../../ui/buttons/TapButton'
import type { ExternalTaskController } from './ExternalTaskController'
import styles from './VisitButtons.module.css'

interface VisitButtonsProps {
  visit: ExternalTaskNewRecords
  isVisiting: boolean
  controller: ExternalTaskController
}

const allowed = '0'

/** The buttons for a visit that has not ended, as far as the user may use them. */
export function VisitButtons({ visit, isVisiting, controller }: VisitButtonsProps) {
  const { clientName, allowDistBtn, allowFinishBtn, allowSignBtn } = visit
  const button = (text: string, act: (visit: ExternalTaskNewRecords) => Promise<void>, className?: string) => (
    <TapButton className={className} onTap={() => act(visit)}>
      {text}
    </TapButton>
  )
  const details = clientName && button('客户详情', controller.openCustomer)
  return (
    <div className={styles.buttons}>
      <div>{isVisiting ? details : button('驳回', controller.reject, styles.red)}</div>
      {isVisiting ? (
        <div>
          {allowFinishBtn === allowed && button('结束外访', controller.finish, styles.red)}
          {allowSignBtn === allowed && button('成功签约', controller.sign)}
        </div>
      ) : (
        <div>
          {details}
          {allowDistBtn === allowed && button('分配', controller.assign)}
        </div>
      )}
    </div>
  )
}

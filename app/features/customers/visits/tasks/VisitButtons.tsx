import type { ExternalTaskNewRecords } from '../../../../records/outboundVisits'
import { TapButton } from '../../../../ui/buttons/TapButton'
import type { ExternalTaskController } from './ExternalTaskController'
import styles from './VisitButtons.module.css'

interface VisitButtonsProps {
  visit: ExternalTaskNewRecords
  isVisiting: boolean
  controller: ExternalTaskController
}

const allowedFlag = '0'

/** The buttons for a visit that has not ended, as far as the user may use them. */
export function VisitButtons({ visit, isVisiting, controller }: VisitButtonsProps) {
  const { clientName, allowDistBtn, allowFinishBtn, allowSignBtn } = visit
  const buildButton = (text: string, action: (visit: ExternalTaskNewRecords) => Promise<void>, className?: string) => (
    <TapButton className={className} onTap={() => action(visit)}>
      {text}
    </TapButton>
  )
  const detailsButton = clientName && buildButton('客户详情', controller.openCustomer)
  return (
    <div className={styles.buttons}>
      <div>{isVisiting ? detailsButton : buildButton('驳回', controller.reject, styles.red)}</div>
      {isVisiting ? (
        <div>
          {allowFinishBtn === allowedFlag && buildButton('结束外访', controller.finish, styles.red)}
          {allowSignBtn === allowedFlag && buildButton('成功签约', controller.sign)}
        </div>
      ) : (
        <div>
          {detailsButton}
          {allowDistBtn === allowedFlag && buildButton('分配', controller.assign)}
        </div>
      )}
    </div>
  )
}

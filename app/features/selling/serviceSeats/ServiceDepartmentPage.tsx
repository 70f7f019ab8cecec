import { observer } from 'mobx-react-lite'
import { createPinAction } from '../../../chat-kit/conversations/createPinAction'
import { KitConversation } from '../../../chat-kit/conversations/KitConversation'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { NoDataWidget } from '../../../ui/lists/NoDataWidget'
import { Skeleton } from '../../../ui/lists/Skeleton'
import { TryAgain } from '../../../ui/lists/TryAgain'
import { ServiceDepartmentController, seatNames } from './ServiceDepartmentController'
import styles from './ServiceDepartmentPage.module.css'

/** The conversations of the shared customer-service accounts, with a tab for each account. */
export const ServiceDepartmentPage = observer(function ServiceDepartmentPage() {
  const controller = useController(ServiceDepartmentController)
  const { index, chooseSeat } = controller
  const seatTabs = (
    <div className={styles.seats} role="tablist" aria-label="坐席">
      {seatNames.map((name, seatIndex) => (
        <button key={name} type="button" role="tab" aria-selected={seatIndex + 1 === index} onClick={() => chooseSeat(seatIndex + 1)}>
          {name}
        </button>
      ))}
    </div>
  )
  return (
    <BasePage title="C端服务" background="var(--surface)" top={seatTabs}>
      <Conversations controller={controller} />
    </BasePage>
  )
})

const Conversations = observer(function Conversations({ controller }: { controller: ServiceDepartmentController }) {
  const { isSeatLogin, hasFailed, logIn, openConversation } = controller
  if (hasFailed) return <TryAgain onTap={logIn} />
  if (!isSeatLogin) return <Skeleton />
  return (
    <KitConversation
      onConversationTap={openConversation}
      slideActions={(conversation) => [createPinAction(conversation)]}
      empty={<NoDataWidget text="暂无会话" />}
    />
  )
})

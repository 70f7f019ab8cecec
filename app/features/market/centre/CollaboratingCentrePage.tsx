import { observer } from 'mobx-react-lite'
import PublishIcon from '~icons/ph/paper-plane-tilt-fill'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { FloatingButton, FloatingButtons } from '../../../ui/buttons/FloatingButtons'
import { buildBillNoData } from '../../../ui/lists/buildBillNoData'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { CollaboratingCentreController } from './CollaboratingCentreController'
import styles from './CollaboratingCentrePage.module.css'
import { FilterPanel } from './FilterPanel'
import { OpenOrderCard } from './OpenOrderCard'
import { OrderFilterBar } from './OrderFilterBar'

export const CollaboratingCentrePage = observer(function CollaboratingCentrePage() {
  const controller = useController(CollaboratingCentreController)
  return (
    <BasePage title="协作中心" top={<OrderFilterBar controller={controller} />}>
      <RefreshableList
        list={controller.orders}
        rowKey={({ id }) => id ?? ''}
        row={(order) => <OpenOrderCard order={order} onOpen={controller.openOrder} />}
        empty={buildBillNoData()}
        end={<div className={styles.roomForButton} />}
      />
      <FloatingButtons>
        <FloatingButton isMain icon={<PublishIcon />} text="发单" onTap={controller.publish} />
      </FloatingButtons>
      {controller.openFilter && <FilterPanel controller={controller} />}
    </BasePage>
  )
})

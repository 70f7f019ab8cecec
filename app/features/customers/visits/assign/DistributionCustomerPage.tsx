import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../../core/pages/BasePage'
import { useController } from '../../../../core/pages/NavigatorView'
import { SendButton } from '../../../../ui/buttons/SendButton'
import { FormRows } from '../../../../ui/forms/FormRows'
import { DataPlaceholder } from '../../../../ui/lists/DataPlaceholder'
import { Tag } from '../../shared/Tag'
import { DistributionCustomerController } from './DistributionCustomerController'
import styles from './DistributionCustomerPage.module.css'

export const DistributionCustomerPage = observer(function DistributionCustomerPage() {
  const controller = useController(DistributionCustomerController)
  const { form, details, isUnfolded, detailItems } = controller
  return (
    <BasePage title="分配" right={<SendButton text="确定" send={controller.outBoundCheckout} inTitleBar />}>
      <div className={styles.form}>
        <FormRows form={form} />
      </div>
      <section className={styles.details}>
        <header>
          <h2>外访信息</h2>
          <button type="button" aria-expanded={isUnfolded} onClick={controller.toggleDetails}>
            <Tag>{isUnfolded ? '收起' : '展开'}</Tag>
          </button>
        </header>
        {isUnfolded && (
          <dl>
            {detailItems.map(([title, content]) => (
              <div key={title}>
                <dt>{title}</dt>
                <dd>{content}</dd>
              </div>
            ))}
          </dl>
        )}
        {isUnfolded && !details.value && <DataPlaceholder source={details} rows={4} />}
      </section>
    </BasePage>
  )
})

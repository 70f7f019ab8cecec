import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { TitleTextButton } from '../../../ui/buttons/TitleTextButton'
import { DataPlaceholder } from '../../../ui/lists/DataPlaceholder'
import { BusinessInfo } from './BusinessInfo'
import { ContractCards } from './ContractCards'
import { CustomerCard } from './CustomerCard'
import { CustomerDetailsController } from './CustomerDetailsController'
import styles from './CustomerDetailsPage.module.css'
import { Fact, Facts, formatRegion } from './Facts'
import { FoldingSection } from './FoldingSection'

/** The details of a customer from a chat. */
export const CustomerDetailsPage = observer(function CustomerDetailsPage() {
  const { customer: source, expandedSection, toggleSection, openOrders } = useController(CustomerDetailsController)
  const customer = source.value
  const foldingProps = { expandedSection, onToggle: toggleSection }
  const ordersButton = <TitleTextButton text="会员明细" disabled={!customer} onTap={openOrders} />
  return (
    <BasePage title="用户详情" right={ordersButton}>
      {!source.isLoaded ? (
        <DataPlaceholder source={source} />
      ) : (
        <div className={styles.content}>
          <CustomerCard customer={customer} />
          <FoldingSection {...foldingProps} item="customerInfo" title="用户信息">
            <Facts>
              <Fact label="昵称" value={customer?.nickname} />
              <Fact label="手机号" value={customer?.mobile} />
              <Fact label="用户类别" value={customer?.userTypeInfo} />
              <Fact label="所在地" value={formatRegion(customer)} />
            </Facts>
          </FoldingSection>
          {customer?.vipInfoList?.length ? (
            <FoldingSection {...foldingProps} item="vipInfo" title="会员信息">
              {customer.vipInfoList.map(({ vipTypeName, residueVipDay, vipValidDateStr }, index) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: memberships have no id
                <Facts key={index}>
                  <Fact label="会员级别" value={vipTypeName} />
                  <Fact label="会员剩余" value={`${residueVipDay ?? 0}天`} />
                  <Fact label="会员日期" value={vipValidDateStr} />
                </Facts>
              ))}
            </FoldingSection>
          ) : null}
          {customer?.userType === '3' && (
            <FoldingSection {...foldingProps} item="business" title="企业信息">
              {customer.company && <BusinessInfo company={customer.company} />}
            </FoldingSection>
          )}
          <FoldingSection {...foldingProps} item="contract" title="合同信息">
            {customer?.signfiles?.length ? <ContractCards contracts={customer.signfiles} /> : null}
          </FoldingSection>
        </div>
      )}
    </BasePage>
  )
})

import { observer } from 'mobx-react-lite'
import { BasePage } from '../../core/pages/BasePage'
import { useController } from '../../core/pages/NavigatorView'
import { RefreshableList } from '../../ui/lists/RefreshableList'
import { TabPages } from '../../ui/tabs/TabPages'
import { LeadCard } from './LeadCard'
import { leadTabs, PromotionLeadsController } from './PromotionLeadsController'
import styles from './PromotionLeadsPage.module.css'

/** Those whom the user's promotion has brought in. */
export const PromotionLeadsPage = observer(function PromotionLeadsPage() {
  const { leads, followUp, openTemplates } = useController(PromotionLeadsController)
  const share = (
    <button type="button" className={styles.share} onClick={openTemplates}>
      分享推广
    </button>
  )
  return (
    <BasePage title="客户线索" right={share}>
      <TabPages
        tabs={leadTabs}
        index={leads.tab}
        onChange={leads.selectTab}
        page={(tab) => (
          <RefreshableList
            list={leads.lists[tab]!}
            rowKey={({ id }) => id ?? ''}
            row={(lead) => <LeadCard lead={lead} onFollowUp={followUp} />}
          />
        )}
      />
    </BasePage>
  )
})

import { observer } from 'mobx-react-lite'
import { hasPermission } from '../../core/account/hasPermission'
import { BasePage } from '../../core/pages/BasePage'
import { useController } from '../../core/pages/NavigatorView'
import { TitleTextButton } from '../../ui/buttons/TitleTextButton'
import { RefreshableList } from '../../ui/lists/RefreshableList'
import { TabPages } from '../../ui/tabs/TabPages'
import { LeadCard } from './LeadCard'
import { leadTabs, PromotionLeadsController } from './PromotionLeadsController'

/** Potential customers from the user's promotion, with a tab for new and one for followed-up leads. */
export const PromotionLeadsPage = observer(function PromotionLeadsPage() {
  const { leads, followUp, openTemplates } = useController(PromotionLeadsController)
  return (
    <BasePage title="客户线索" right={hasPermission('marketing_template') && <TitleTextButton text="分享推广" onTap={openTemplates} />}>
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

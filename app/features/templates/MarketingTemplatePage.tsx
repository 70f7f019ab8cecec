import { observer } from 'mobx-react-lite'
import CatalogsIcon from '~icons/ph/squares-four'
import { hasPermission } from '../../core/account/hasPermission'
import type { PagedList } from '../../core/lists/PagedList'
import { BasePage } from '../../core/pages/BasePage'
import { useController } from '../../core/pages/NavigatorView'
import { pushNamed } from '../../core/pages/navigator'
import type { MarketingTemplateRows } from '../../records/resources'
import { TitleTextButton } from '../../ui/buttons/TitleTextButton'
import { QLYNetworkImage } from '../../ui/images/QLYNetworkImage'
import { DataPlaceholder } from '../../ui/lists/DataPlaceholder'
import { RefreshableList } from '../../ui/lists/RefreshableList'
import { removeDuplicates } from '../../ui/lists/removeDuplicates'
import { TabPages } from '../../ui/tabs/TabPages'
import { MarketingTemplateController } from './MarketingTemplateController'
import styles from './MarketingTemplatePage.module.css'

/** Templates of posters to share with customers, with a tab for each catalog. */
export const MarketingTemplatePage = observer(function MarketingTemplatePage() {
  const { catalogs, templates, selectCatalog, changeCatalog, openLeads } = useController(MarketingTemplateController)
  return (
    <BasePage title="营销模版" right={hasPermission('client_clue') && <TitleTextButton text="客户线索" onTap={openLeads} />}>
      {templates ? (
        <>
          <TabPages
            scrolls
            className={styles.tabs}
            tabs={catalogs.value!.map(({ resourceName }) => resourceName ?? '')}
            index={templates.tab}
            onChange={selectCatalog}
            page={(tab) => <Templates list={templates.lists[tab]!} />}
          />
          <button type="button" className={styles.all} aria-label="选择模版分类" onClick={() => void changeCatalog()}>
            <CatalogsIcon />
          </button>
        </>
      ) : (
        <DataPlaceholder source={catalogs} />
      )}
    </BasePage>
  )
})

const Templates = observer(function Templates({ list }: { list: PagedList<MarketingTemplateRows, any> }) {
  return (
    <RefreshableList list={list}>
      <div className={styles.templates}>
        {removeDuplicates(list.rows, ({ id }) => id ?? '').map((template) => (
          <button
            key={template.id}
            type="button"
            aria-label={template.resourceName ?? '模版'}
            className={styles.template}
            onClick={() => void pushNamed('/templateDetails', { args: template })}
          >
            <QLYNetworkImage url={template.storageUrl} width="100%" height="100%" />
          </button>
        ))}
      </div>
    </RefreshableList>
  )
})

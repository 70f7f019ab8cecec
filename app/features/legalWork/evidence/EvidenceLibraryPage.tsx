import { observer } from 'mobx-react-lite'
import FilterIcon from '~icons/ph/funnel'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { TitleButton } from '../../../ui/buttons/TitleButton'
import { TitleTextButton } from '../../../ui/buttons/TitleTextButton'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { SearchBar } from '../../../ui/SearchBar'
import { showFilterDrawer } from '../../../ui/sheets/showFilterDrawer'
import { TabPages } from '../../../ui/tabs/TabPages'
import { CategoryRow } from './categories/CategoryRow'
import { categoryTypeList, getManagedTypes } from './categories/CategoryType'
import { DebtorField } from './categories/DebtorField'
import { showAddEvidenceDialog } from './categories/showAddEvidenceDialog'
import { EvidenceLibraryController } from './EvidenceLibraryController'
import styles from './EvidenceLibraryPage.module.css'

export const EvidenceLibraryPage = observer(function EvidenceLibraryPage() {
  const controller = useController(EvidenceLibraryController)
  const { categories, forms } = controller
  const { tabs } = categories
  const openFilter = () => showFilterDrawer(tabs, () => <DebtorField form={tabs.filter} onChoose={forms.chooseDebtor} />)
  const buttons = (
    <>
      {getManagedTypes().length > 0 && <TitleTextButton text="新增分类" onTap={() => showAddEvidenceDialog(controller)} />}
      <TitleButton label="筛选" icon={<FilterIcon />} onTap={openFilter} />
    </>
  )
  const searchBar = (
    <SearchBar
      hint="请输入搜索内容"
      value={tabs.filter.searchKey ?? ''}
      onChange={(text) => (tabs.filter.searchKey = text)}
      onSearch={() => void tabs.search()}
    />
  )
  return (
    <BasePage title="证据库" right={buttons} top={searchBar}>
      <TabPages
        className={styles.tabs}
        tabs={categoryTypeList.map(({ name }) => name)}
        index={tabs.tab}
        onChange={tabs.selectTab}
        page={(tab) => (
          <RefreshableList
            list={tabs.lists[tab]!}
            rowKey={({ key }) => key ?? ''}
            row={(category) => <CategoryRow category={category} controller={controller} tab={tab} />}
            divided
            empty={null}
            onRefresh={categories.onRefresh}
          />
        )}
      />
    </BasePage>
  )
})

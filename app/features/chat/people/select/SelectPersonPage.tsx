import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../../core/pages/BasePage'
import { useController } from '../../../../core/pages/NavigatorView'
import { SendButton } from '../../../../ui/buttons/SendButton'
import { bind } from '../../../../ui/fields/bind'
import { QLYNetworkImage } from '../../../../ui/images/QLYNetworkImage'
import { RefreshableList } from '../../../../ui/lists/RefreshableList'
import { ResultsWhileTyping } from '../../../../ui/lists/ResultsWhileTyping'
import { SearchBar } from '../../../../ui/SearchBar'
import { TabBar } from '../../../../ui/tabs/TabBar'
import { AddressBookTree } from './AddressBookTree'
import { PersonCheckbox } from './PersonCheckbox'
import { SelectPersonController } from './SelectPersonController'
import styles from './SelectPersonPage.module.css'
import { showChosenPeople } from './showChosenPeople'

export const SelectPersonPage = observer(function SelectPersonPage() {
  const controller = useController(SelectPersonController)
  return (
    <BasePage
      title="选择人员"
      right={
        <button type="button" className={styles.chosen} onClick={() => showChosenPeople(controller)}>
          已选人员
        </button>
      }
      top={
        <>
          <TabBar
            className={styles.tabBar}
            tabs={['搜索用户', '组织架构']}
            index={controller.tab}
            onChange={(tab) => {
              controller.tab = tab
            }}
          />
          <Search />
        </>
      }
      bottom={<SendButton text="确定" send={controller.confirm} />}
    >
      <ResultsWhileTyping className={styles.tabs}>
        <div inert={controller.tab !== 0}>
          <FoundUsers />
        </div>
        <div inert={controller.tab !== 1}>
          <AddressBookTree />
        </div>
      </ResultsWhileTyping>
    </BasePage>
  )
})

const Search = observer(function Search() {
  const controller = useController(SelectPersonController)
  return <SearchBar hint="搜索" {...bind(controller, 'searchText')} onSearch={controller.search} />
})

const FoundUsers = () => (
  <RefreshableList
    list={useController(SelectPersonController).users}
    enablePullDown={false}
    rowKey={({ userImNo, id }) => userImNo ?? id ?? ''}
    row={({ userImNo, nickname, avatar }) => (
      <PersonCheckbox userID={userImNo} name={nickname} height={60}>
        <QLYNetworkImage url={avatar} isHeadImg shape="circle" width={36} height={36} />
      </PersonCheckbox>
    )}
  />
)

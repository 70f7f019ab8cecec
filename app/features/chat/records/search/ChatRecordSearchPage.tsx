import { observer } from 'mobx-react-lite'
import FilterIcon from '~icons/ph/funnel'
import EvidenceIcon from '~icons/ph/shield-check'
import { BasePage } from '../../../../core/pages/BasePage'
import { useController } from '../../../../core/pages/NavigatorView'
import { TapButton } from '../../../../ui/buttons/TapButton'
import { TitleButton } from '../../../../ui/buttons/TitleButton'
import { bind } from '../../../../ui/fields/bind'
import { RefreshableList } from '../../../../ui/lists/RefreshableList'
import { SearchBar } from '../../../../ui/SearchBar'
import { ChatRecordSearchController } from './ChatRecordSearchController'
import styles from './ChatRecordSearchPage.module.css'
import { RecordRow } from './RecordRow'
import { showRecordFilter } from './showRecordFilter'

/** Searches the back end's copy of a chat. */
export const ChatRecordSearchPage = observer(function ChatRecordSearchPage() {
  const controller = useController(ChatRecordSearchController)
  const { results, canSelect, selectedRecords, saveEvidence } = controller
  return (
    <BasePage
      title="聊天记录"
      background="white"
      right={<TitleButton label="筛选" icon={<FilterIcon />} onTap={() => showRecordFilter(controller)} />}
      top={<SearchBar hint="搜索聊天记录" {...bind(controller, 'keyword')} onSearch={() => void results.search()} />}
      bottom={
        canSelect &&
        selectedRecords.length > 0 && (
          <TapButton className={styles.save} onTap={saveEvidence}>
            <EvidenceIcon />
            存入证据库
          </TapButton>
        )
      }
    >
      <RefreshableList
        list={results.shownList}
        rowKey={({ id }) => id ?? ''}
        row={(record) => <RecordRow record={record} controller={controller} />}
        end={<div className={styles.end} />}
      />
    </BasePage>
  )
})

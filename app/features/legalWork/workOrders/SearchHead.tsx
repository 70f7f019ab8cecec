import { observer } from 'mobx-react-lite'
import DownIcon from '~icons/ph/caret-down-fill'
import SearchIcon from '~icons/ph/magnifying-glass'
import { useController } from '../../../core/pages/NavigatorView'
import { BackButton } from '../../../ui/buttons/BackButton'
import { bind } from '../../../ui/fields/bind'
import { FieldFrame } from '../../../ui/fields/FieldFrame'
import { Input } from '../../../ui/fields/Input'
import styles from './SearchHead.module.css'
import { WordOrderSearchController } from './WordOrderSearchController'

export const SearchHead = observer(function SearchHead() {
  const controller = useController(WordOrderSearchController)
  const { chosenStatus, chooseStatus, search, leave } = controller
  return (
    <header className={styles.head}>
      <BackButton onTap={leave} />
      <button type="button" className={styles.filter} aria-haspopup="dialog" onClick={() => void chooseStatus()}>
        {chosenStatus.name}
        <DownIcon />
      </button>
      <FieldFrame className={styles.field}>
        <SearchIcon />
        <Input
          {...bind(controller, 'searchKey')}
          hintText="请输入文件名"
          keyboardType="search"
          enterKeyHint="search"
          onSubmit={() => void search()}
        />
      </FieldFrame>
      <button type="button" className={styles.search} onClick={() => void search()}>
        搜索
      </button>
    </header>
  )
})

import { observer } from 'mobx-react-lite'
import SearchIcon from '~icons/ph/magnifying-glass'
import { FieldFrame } from '../../../ui/fields/FieldFrame'
import { Input } from '../../../ui/fields/Input'
import styles from './GroupMemberSearchTextField.module.css'
import type { MemberSearch } from './MemberSearch'

/** Above a list of members: finds them while the user types. */
export const GroupMemberSearchTextField = observer(function GroupMemberSearchTextField({ search }: { search: MemberSearch }) {
  return (
    <div className={styles.area}>
      <FieldFrame className={styles.field}>
        <SearchIcon />
        <Input value={search.text} onChange={search.search} hintText="搜索" enterKeyHint="search" />
      </FieldFrame>
    </div>
  )
})

/*
 * Passes what is typed to a `MemberSearch`, whose `search` is an arrow function and needs no
 * binding.
 */
import { KitSearchInput } from '../../search/KitSearchInput'
import styles from './GroupMemberSearchTextField.module.css'
import type { MemberSearch } from './MemberSearch'

export const GroupMemberSearchTextField = ({ search }: { search: MemberSearch }) => (
  <div className={styles.area}>
    <KitSearchInput onChange={search.search} />
  </div>
)

import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef } from 'react'
import { VList, type VListHandle } from 'virtua'
import ArrowIcon from '~icons/ph/caret-right'
import { useController } from '../../../../core/pages/NavigatorView'
import { DataPlaceholder } from '../../../../ui/lists/DataPlaceholder'
import { NoDataWidget } from '../../../../ui/lists/NoDataWidget'
import type { TreeRow } from './AddressBook'
import styles from './AddressBookTree.module.css'
import { PersonCheckbox } from './PersonCheckbox'
import { SelectPersonController } from './SelectPersonController'

const rowHeight = 48

export const AddressBookTree = observer(function AddressBookTree() {
  const { addressBook, organisation } = useController(SelectPersonController)
  const { items, rows, toggle, keyword } = addressBook
  const list = useRef<VListHandle>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: the results of a new search are shown from the top
  useLayoutEffect(() => void list.current?.scrollTo(0), [keyword])
  if (!items) return <DataPlaceholder source={organisation} />
  if (!rows.length) return <NoDataWidget />
  return (
    <VList ref={list} data={rows} itemSize={rowHeight}>
      {(row) => {
        const { item, isOpen } = row
        if (!item.isOrg)
          return (
            <PersonCheckbox userID={item.userImNo} name={item.nickName} height={rowHeight}>
              <Lines {...row} />
            </PersonCheckbox>
          )
        return (
          <button type="button" className={styles.department} aria-expanded={isOpen} onClick={() => toggle(item)}>
            <Lines {...row} />
            <ArrowIcon className={styles.arrow} />
            <span className={styles.name}>{item.orgName}</span>
          </button>
        )
      }}
    </VList>
  )
})

/** Connecting lines between a department and its children. */
const Lines = ({ level, isLast, ancestorLines }: TreeRow) =>
  level > 0 && (
    <span className={styles.lines}>
      {ancestorLines.map((isPassing, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the lines have no id and keep their order
        <span key={index} data-line={isPassing ? 'passing' : undefined} />
      ))}
      <span data-line={isLast ? 'last' : 'branch'} />
    </span>
  )

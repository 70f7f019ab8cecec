import { computed, observable, observableRef, observableShallow } from 'mobx'
import { AddressBookItemEntity } from '../../../../records/chatMembers'

/** A visible row of the tree: a department or a person. */
export interface TreeRow {
  item: AddressBookItemEntity
  /** Depth in the tree, 0 at the top. */
  level: number
  /** Whether the item is the last one of its department. */
  isLast: boolean
  /** For each department above, except the top one: whether its connecting line continues below this row. */
  ancestorLines: readonly boolean[]
  /** Undefined if the item has no children. */
  isOpen?: boolean
}

interface Branch {
  item: AddressBookItemEntity
  branches: Branch[]
}

/** Skips malformed items and keeps the others. */
export const readAddressBook = (json: unknown): AddressBookItemEntity[] => (Array.isArray(json) ? json.flatMap(readItem) : [])

function readItem(json: unknown): AddressBookItemEntity | [] {
  if (typeof json !== 'object' || json === null || Array.isArray(json)) return []
  const { children, ...fields } = json as { children?: unknown }
  const item = AddressBookItemEntity.fromJson(fields)
  return item ? Object.assign(item, { children: readAddressBook(children) }) : []
}

/** The organisation as a tree. A keyword leaves only people with a matching name, and their departments. */
export class AddressBook {
  /** Null until the organisation is loaded. */
  @observableRef accessor items: AddressBookItemEntity[] | null = null
  @observable accessor keyword = ''
  /** Open departments when there is no keyword. A search opens all departments, and does not change this set. */
  @observableShallow private accessor unfolded = new Set<AddressBookItemEntity>()
  @observableShallow private accessor foldedInSearch = new Set<AddressBookItemEntity>()

  search = (keyword: string) => {
    this.keyword = keyword
    this.foldedInSearch.clear()
  }

  toggle = (item: AddressBookItemEntity) => {
    const toggledItems = this.keyword ? this.foldedInSearch : this.unfolded
    if (!toggledItems.delete(item)) toggledItems.add(item)
  }

  @computed get rows(): TreeRow[] {
    const rows: TreeRow[] = []
    const addRows = (branches: Branch[], level: number, ancestorLines: readonly boolean[]) => {
      for (const [index, { item, branches: childBranches }] of branches.entries()) {
        const isLast = index === branches.length - 1
        const isOpen = childBranches.length ? this.isOpen(item) : undefined
        rows.push({ item, level, isLast, ancestorLines, isOpen })
        if (isOpen) addRows(childBranches, level + 1, level ? [...ancestorLines, !isLast] : [])
      }
    }
    addRows(this.branches, 0, [])
    return rows
  }

  @computed private get branches(): Branch[] {
    return filterBranches(this.items ?? [], this.keyword)
  }

  /** The children of a person are always visible, because a tap on a person selects them instead of unfolding. */
  private isOpen(item: AddressBookItemEntity) {
    if (!item.isOrg) return true
    return this.keyword ? !this.foldedInSearch.has(item) : this.unfolded.has(item)
  }
}

function filterBranches(items: AddressBookItemEntity[], keyword: string): Branch[] {
  return items.flatMap((item) => {
    const branches = filterBranches(item.children, keyword)
    const isMatch = item.isOrg ? branches.length > 0 : item.nickName?.includes(keyword)
    return isMatch || !keyword ? { item, branches } : []
  })
}

import { computed, observable, observableRef, observableShallow } from 'mobx'
import { AddressBookItemEntity } from '../../../../records/chatMembers'

/** A department or a person, as a line of the tree. */
export interface TreeRow {
  item: AddressBookItemEntity
  /** 0 for what stands on top. */
  level: number
  /** The last one below its department. */
  isLast: boolean
  /** Whether the line of each department above goes on below this row, but for the top one, which has none. */
  passing: readonly boolean[]
  /** Absent where nothing stands below. */
  isOpen?: boolean
}

interface Branch {
  item: AddressBookItemEntity
  branches: Branch[]
}

/** What can't be read is left out, and the others stay. */
export const readAddressBook = (json: unknown): AddressBookItemEntity[] => (Array.isArray(json) ? json.flatMap(readItem) : [])

function readItem(json: unknown): AddressBookItemEntity | [] {
  if (typeof json !== 'object' || json === null || Array.isArray(json)) return []
  const { children, ...own } = json as { children?: unknown }
  const item = AddressBookItemEntity.fromJson(own)
  return item ? Object.assign(item, { children: readAddressBook(children) }) : []
}

/** The organisation as a tree: all of it, or the people whose names hold the keyword, under their departments. */
export class AddressBook {
  /** null until it is known. */
  @observableRef accessor items: AddressBookItemEntity[] | null = null
  @observable accessor keyword = ''
  /** A search opens everything, and leaves the whole tree as the user has unfolded it. */
  @observableShallow private accessor unfolded = new Set<AddressBookItemEntity>()
  @observableShallow private accessor foldedInSearch = new Set<AddressBookItemEntity>()

  search = (keyword: string) => {
    this.keyword = keyword
    this.foldedInSearch.clear()
  }

  toggle = (item: AddressBookItemEntity) => {
    const changed = this.keyword ? this.foldedInSearch : this.unfolded
    if (!changed.delete(item)) changed.add(item)
  }

  @computed get rows(): TreeRow[] {
    const rows: TreeRow[] = []
    const add = (branches: Branch[], level: number, passing: readonly boolean[]) => {
      for (const [index, { item, branches: below }] of branches.entries()) {
        const isLast = index === branches.length - 1
        const isOpen = below.length ? this.isOpen(item) : undefined
        rows.push({ item, level, isLast, passing, isOpen })
        if (isOpen) add(below, level + 1, level ? [...passing, !isLast] : [])
      }
    }
    add(this.branches, 0, [])
    return rows
  }

  @computed private get branches(): Branch[] {
    return branchesWith(this.items ?? [], this.keyword)
  }

  /** What stands below a person always shows: a tap ticks them. */
  private isOpen(item: AddressBookItemEntity) {
    if (!item.isOrg) return true
    return this.keyword ? !this.foldedInSearch.has(item) : this.unfolded.has(item)
  }
}

function branchesWith(items: AddressBookItemEntity[], keyword: string): Branch[] {
  return items.flatMap((item) => {
    const branches = branchesWith(item.children, keyword)
    const isFound = item.isOrg ? branches.length > 0 : item.nickName?.includes(keyword)
    return isFound || !keyword ? { item, branches } : []
  })
}

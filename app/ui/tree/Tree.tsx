import { useState } from 'react'
import OpenIcon from '~icons/ph/caret-right-bold'
import styles from './Tree.module.css'

interface TreeItem<Item> {
  id: number | bigint | null
  children: Item[]
}

interface TreeProps<Item> {
  /** Accessible name. */
  label: string
  /** The items at the top level, with all their descendants. */
  items: Item[]
  textOf: (item: Item) => string
  /** The id of the selected item. The tree is initially expanded down to it. */
  chosen: number | bigint | null
  /** Called when an item is tapped, which also expands or collapses it. */
  onChoose: (item: Item) => void
}

/** A tree to choose an item from. Only one branch is expanded at a time. */
export function Tree<Item extends TreeItem<Item>>({ label, items, textOf, chosen, onChoose }: TreeProps<Item>) {
  /** The ids of the expanded items, from the top down. */
  const [expandedIds, setExpandedIds] = useState(() => pathTo(items, chosen) ?? [])

  const drawLevel = (level: Item[], depth: number) =>
    level.map((item, index) => {
      const { id, children } = item
      const isOpen = children.length > 0 && expandedIds[depth] === id
      const tap = () => {
        setExpandedIds(isOpen ? expandedIds.slice(0, depth) : [...expandedIds.slice(0, depth), id])
        onChoose(item)
      }
      return (
        <div key={id === null ? `index ${index}` : String(id)} role="none">
          <button
            type="button"
            role="treeitem"
            className={styles.item}
            aria-level={depth + 1}
            aria-expanded={children.length ? isOpen : undefined}
            aria-selected={id !== null && id === chosen}
            onClick={tap}
          >
            <span className={styles.text}>{textOf(item)}</span>
            {children.length > 0 && <OpenIcon />}
          </button>
          {isOpen && (
            // biome-ignore lint/a11y/useSemanticElements: it groups the items of a tree
            <div role="group" className={styles.within}>
              {drawLevel(children, depth + 1)}
            </div>
          )}
        </div>
      )
    })

  return (
    <div role="tree" aria-label={label} className={styles.tree}>
      {drawLevel(items, 0)}
    </div>
  )
}

/** Returns the ids of the ancestors of the wanted item, from the top down. */
function pathTo<Item extends TreeItem<Item>>(items: Item[], wantedId: Item['id']): Item['id'][] | undefined {
  if (wantedId === null) return undefined
  for (const { id, children } of items) {
    if (id === wantedId) return []
    const innerPath = pathTo(children, wantedId)
    if (innerPath) return [id, ...innerPath]
  }
}

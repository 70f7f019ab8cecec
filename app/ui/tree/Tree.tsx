import { useState } from 'react'
import OpenIcon from '~icons/ph/caret-right-bold'
import styles from './Tree.module.css'

interface TreeItem<Item> {
  id: number | bigint | null
  children: Item[]
}

interface TreeProps<Item> {
  /** What it is called by those who can't see it. */
  label: string
  /** The topmost ones, with all that lies within them. */
  items: Item[]
  textOf: (item: Item) => string
  /** The id of the chosen one. When the tree is first shown, it is open as far as there. */
  chosen: number | bigint | null
  /** A tap chooses, and opens or closes what lies within. */
  onChoose: (item: Item) => void
}

/** A tree to choose from, of which one branch at a time is open. */
export function Tree<Item extends TreeItem<Item>>({ label, items, textOf, chosen, onChoose }: TreeProps<Item>) {
  /** The open ones, from the top down. */
  const [path, setPath] = useState(() => pathTo(items, chosen) ?? [])

  const rows = (level: Item[], depth: number) =>
    level.map((item, place) => {
      const { id, children } = item
      const isOpen = children.length > 0 && path[depth] === id
      const tap = () => {
        setPath(isOpen ? path.slice(0, depth) : [...path.slice(0, depth), id])
        onChoose(item)
      }
      return (
        <div key={id === null ? `place ${place}` : String(id)} role="none">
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
              {rows(children, depth + 1)}
            </div>
          )}
        </div>
      )
    })

  return (
    <div role="tree" aria-label={label} className={styles.tree}>
      {rows(items, 0)}
    </div>
  )
}

/** The ids of those that lie around the wanted one, the topmost first. */
function pathTo<Item extends TreeItem<Item>>(items: Item[], wanted: Item['id']): Item['id'][] | undefined {
  if (wanted === null) return undefined
  for (const { id, children } of items) {
    if (id === wanted) return []
    const within = pathTo(children, wanted)
    if (within) return [id, ...within]
  }
}

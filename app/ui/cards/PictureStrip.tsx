import type { ReactNode } from 'react'
import { QLYNetworkImage } from '../images/QLYNetworkImage'
import styles from './PictureStrip.module.css'

interface PictureStripProps<Item> {
  items: readonly Item[] | null
  /** Drawn over each image. */
  mark?: ReactNode
  onOpen: (item: Item) => void
}

interface StripItem {
  id: number | bigint | null
  cover: string | null
  name: string | null
}

/** Images with their names in a row that scrolls horizontally. Without `items`, it only reserves the space. */
export const PictureStrip = <Item extends StripItem>({ items, mark, onOpen }: PictureStripProps<Item>) => (
  <ul className={styles.strip}>
    {items?.map((item) => (
      <li key={String(item.id)}>
        <button type="button" className={styles.item} onClick={() => onOpen(item)}>
          <QLYNetworkImage url={item.cover} width={130} height={80} fit="fill" borderRadius="var(--radius)" />
          {mark && <span className={styles.mark}>{mark}</span>}
          <span className={styles.name}>{item.name}</span>
        </button>
      </li>
    ))}
  </ul>
)

import type { ComponentType } from 'react'
import styles from './EntryCard.module.css'
import type { MenuEntry } from './entries'

interface EntryCardProps {
  title: string
  Icon: ComponentType
  entries: MenuEntry[]
}

/** Links to other parts of the app, five in a row. */
export function EntryCard({ title, Icon, entries }: EntryCardProps) {
  if (entries.length === 0) return null
  return (
    <section className={styles.card} aria-label={title}>
      <h2 className={styles.title}>
        <Icon />
        {title}
      </h2>
      <div className={styles.entries}>
        {entries.map(({ text, Icon: EntryIcon, open }) => (
          <button key={text} type="button" className={styles.entry} onClick={open}>
            <EntryIcon />
            {text}
          </button>
        ))}
      </div>
    </section>
  )
}

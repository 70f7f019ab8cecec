import type { ReactNode } from 'react'
import ArrowIcon from '~icons/ph/caret-down'
import type { ItemType } from './CustomerDetailsController'
import styles from './FoldingSection.module.css'

interface FoldingSectionProps {
  item: ItemType
  title: string
  expandedSection: ItemType | null
  onToggle: (item: ItemType) => void
  children: ReactNode
}

export function FoldingSection({ item, title, expandedSection, onToggle, children }: FoldingSectionProps) {
  const isOpen = item === expandedSection
  return (
    <section className={styles.section} aria-label={title}>
      <button type="button" className={styles.head} aria-expanded={isOpen} onClick={() => onToggle(item)}>
        <strong>{title}</strong>
        {isOpen ? '收起' : '展开'}
        <ArrowIcon />
      </button>
      {isOpen && children && <div className={styles.content}>{children}</div>}
    </section>
  )
}

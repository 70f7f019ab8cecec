import type { ReactNode } from 'react'
import { buildHeight60Row } from './buildHeight60Row'
import styles from './RowCard.module.css'

interface RowCardProps {
  /** Shown above the card. */
  title?: string
  children: ReactNode
}

/** Rows that belong together, with thin lines between them. Usually made of `CardRow`. */
export function RowCard({ title, children }: RowCardProps) {
  const card = <div className={styles.card}>{children}</div>
  if (!title) return card
  return (
    <section>
      <h2 className={styles.title}>{title}</h2>
      {card}
    </section>
  )
}

/** Outlined fields that belong together, each below its `buildTitle`. */
export const FieldCard = ({ title, children }: RowCardProps) => (
  <RowCard title={title}>
    <div className={styles.fields}>{children}</div>
  </RowCard>
)

/** The cards of a page, one below the other. */
export const RowCards = ({ children }: { children: ReactNode }) => <div className={styles.cards}>{children}</div>

export const cardRowSize = { height: 50, padding: '0 14px' }

interface CardRowProps {
  title: string
  leftIcon?: ReactNode
  subWidget?: ReactNode
  onTap?: () => unknown
  height?: number
}

/** A row of a card: `<CardRow title="设置" onTap={openSettings} />`. */
export const CardRow = ({ title, height = cardRowSize.height, ...options }: CardRowProps) =>
  buildHeight60Row(title, { ...options, style: { height: 'auto', minHeight: height, padding: '8px 14px' } })

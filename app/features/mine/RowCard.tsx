import type { ReactNode } from 'react'
import { buildHeight60Row } from '../../ui/forms/buildHeight60Row'
import styles from './RowCard.module.css'

/** Rows that belong together, with thin lines between them. */
export const RowCard = ({ children }: { children: ReactNode }) => <div className={styles.card}>{children}</div>

export const cardRow = { height: 50, padding: '0 14px' }

interface RowOptions {
  leftIcon?: ReactNode
  subWidget?: ReactNode
  onTap?: () => unknown
  height?: number
}

/** A row of a card: `buildCardRow('设置', { onTap: openSettings })`. */
export const buildCardRow = (title: string, { height = cardRow.height, ...options }: RowOptions = {}) =>
  buildHeight60Row(title, { ...options, style: { ...cardRow, height } })

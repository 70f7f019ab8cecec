import type { ReactNode } from 'react'
import styles from './Tag.module.css'

/** A level or a state, at the right of what it belongs to. */
export const Tag = ({ children }: { children: ReactNode }) => <span className={styles.tag}>{children}</span>

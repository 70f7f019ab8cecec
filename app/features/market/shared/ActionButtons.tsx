import type { ReactNode } from 'react'
import styles from './ActionButtons.module.css'

/** One above the other, at the bottom of a page; the suggested one first. */
export const ActionButtons = ({ children }: { children: ReactNode }) => <div className={styles.buttons}>{children}</div>

import type { ReactNode } from 'react'
import styles from './ActionButtons.module.css'

/** Buttons below each other, at the bottom of a page. The first one is the primary action. */
export const ActionButtons = ({ children }: { children: ReactNode }) => <div className={styles.buttons}>{children}</div>

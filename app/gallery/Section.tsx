/*
 * Frames a group of widgets, with the title as visible heading and as accessible name.
 */
import type { ReactNode } from 'react'
import styles from './WidgetsPage.module.css'

/** A titled group of widgets. */
export function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section className={styles.section} aria-label={title}>
      <h2>{title}</h2>
      {children}
    </section>
  )
}

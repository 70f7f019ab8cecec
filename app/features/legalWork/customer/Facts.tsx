import type { ReactNode } from 'react'
import styles from './Facts.module.css'

/** A box around related facts. */
export const Facts = ({ children }: { children: ReactNode }) => <dl className={styles.facts}>{children}</dl>

export const Fact = ({ label, value }: { label: string; value: string | null | undefined }) => (
  <div className={styles.fact}>
    <dt>{label}</dt>
    <dd>{value}</dd>
  </div>
)

interface Region {
  provinceName: string | null
  cityName: string | null
}

export const formatRegion = (region: Region | null) => `${region?.provinceName ?? ''}/${region?.cityName ?? ''}`

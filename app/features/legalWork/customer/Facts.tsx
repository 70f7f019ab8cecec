import type { ReactNode } from 'react'
import styles from './Facts.module.css'

/** What belongs together, in a light box. */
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

export const regionOf = (place: Region | null) => `${place?.provinceName ?? ''}/${place?.cityName ?? ''}`

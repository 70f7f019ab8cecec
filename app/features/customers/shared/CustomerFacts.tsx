import type { ReactNode } from 'react'
import styles from './CustomerFacts.module.css'

interface CustomerFactsProps {
  name?: string | null
  userType?: string | null
  mobile?: string | null
  /** Further facts below the phone number. */
  children?: ReactNode
}

/** Name, type and phone number of a customer. */
export const CustomerFacts = ({ name, userType, mobile, children }: CustomerFactsProps) => (
  <span className={styles.facts}>
    <strong>{name}</strong>
    <span>用户类型：{userType}</span>
    <span>手机号：{mobile}</span>
    {children}
  </span>
)

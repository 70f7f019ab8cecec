import styles from './CustomerRow.module.css'

interface CustomerRowProps<Customer> {
  customer: Customer
  /** In a badge at the right; null leaves it out. */
  level: string | null
  onOpen: (customer: Customer) => void
}

interface Shown {
  name: string | null
  userType: string | null
  mobile: string | null
}

export function CustomerRow<Customer extends Shown>({ customer, level, onOpen }: CustomerRowProps<Customer>) {
  return (
    <button type="button" className={styles.row} onClick={() => onOpen(customer)}>
      <span className={styles.facts}>
        <strong>{customer.name}</strong>
        <span>用户类型：{customer.userType}</span>
        <span>手机号：{customer.mobile}</span>
      </span>
      {level !== null && <span className={styles.badge}>{level}</span>}
    </button>
  )
}

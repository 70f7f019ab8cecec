import { CustomerFacts } from './CustomerFacts'
import styles from './CustomerRow.module.css'
import { Tag } from './Tag'

interface CustomerRowProps<Customer> {
  customer: Customer
  /** Text of the tag on the right. Null means no tag. */
  level: string | null
  onOpen: (customer: Customer) => void
}

interface CustomerSummary {
  name: string | null
  userType: string | null
  mobile: string | null
}

export function CustomerRow<Customer extends CustomerSummary>({ customer, level, onOpen }: CustomerRowProps<Customer>) {
  const { name, userType, mobile } = customer
  return (
    <button type="button" className={styles.row} onClick={() => onOpen(customer)}>
      <CustomerFacts name={name} userType={userType} mobile={mobile} />
      {level !== null && <Tag>{level}</Tag>}
    </button>
  )
}

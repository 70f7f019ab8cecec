import ContractIcon from '~icons/ph/scroll'
import { pushNamed } from '../../../core/pages/navigator'
import type { ImUserDetail2Signfiles } from '../../../records/chatCustomers'
import styles from './ContractCards.module.css'

/** The contracts that a customer has signed. */
export const ContractCards = ({ contracts }: { contracts: ImUserDetail2Signfiles[] }) => (
  <div className={styles.grid}>
    {contracts.map((contract, index) => (
      <button
        // biome-ignore lint/suspicious/noArrayIndexKey: two contracts may have the same name
        key={index}
        type="button"
        className={styles.card}
        onClick={() => void pushNamed('/imContractDetail', { args: contract })}
      >
        <span className={styles.picture}>
          <ContractIcon />
        </span>
        <span className={styles.name}>{contract.grouping}</span>
      </button>
    ))}
  </div>
)

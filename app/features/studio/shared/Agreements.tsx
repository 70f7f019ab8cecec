import { pushNamed } from '../../../core/pages/navigator'
import styles from './Agreements.module.css'

interface AgreementsProps {
  /** The names and addresses of what the user agrees to. */
  pages: [name: string, url: string][]
}

/** Below a button: what goes with it. */
export const Agreements = ({ pages }: AgreementsProps) => (
  <span className={styles.agreements}>
    请阅读
    {pages.map(([name, url]) => (
      <button key={name} type="button" onClick={() => void pushNamed('/webView', { args: { url, color: true } })}>
        {name}
      </button>
    ))}
  </span>
)

import { pushNamed } from '../../../core/pages/navigator'
import styles from './Agreements.module.css'

interface AgreementsProps {
  /** Names and addresses of the documents. */
  pages: [name: string, url: string][]
}

/** Links to the documents that apply to the button above. */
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

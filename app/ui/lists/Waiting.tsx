import { observer } from 'mobx-react-lite'
import { loading } from '../../core/pages/loading'
import { Spinner } from '../images/Spinner'
import styles from './Waiting.module.css'

/** Stands where the first rows will come, when they take a moment and nothing else says so. */
export const Waiting = observer(function Waiting() {
  return (
    loading.count === 0 && (
      <div className={styles.waiting}>
        <Spinner size={24} />
      </div>
    )
  )
})

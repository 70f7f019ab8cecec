import { observer } from 'mobx-react-lite'
import type { Applicants } from './Applicants'
import styles from './ApplicationsBar.module.css'
import { showApplicants } from './showApplicants'

/** Shows those who manage the group how many applications to join are pending. */
export const ApplicationsBar = observer(function ApplicationsBar({ applicants }: { applicants: Applicants }) {
  if (!applicants.count) return null
  return (
    <button type="button" className={styles.bar} onClick={() => showApplicants(applicants)}>
      {applicants.count}条入群申请
      <span className={styles.handle}>点击处理</span>
    </button>
  )
})

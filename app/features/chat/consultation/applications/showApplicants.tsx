import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import CloseIcon from '~icons/ph/x'
import { LockableFields } from '../../../../core/pages/LockableFields'
import { lockFields } from '../../../../core/pages/lockFields'
import { useRoute } from '../../../../core/pages/NavigatorView'
import { TapButton } from '../../../../ui/buttons/TapButton'
import { QLYNetworkImage } from '../../../../ui/images/QLYNetworkImage'
import { NoDataWidget } from '../../../../ui/lists/NoDataWidget'
import { useStableRowOrder } from '../../../../ui/lists/useStableRowOrder'
import { showDrawer } from '../../../../ui/sheets/showDrawer'
import type { Applicant, Applicants } from './Applicants'
import styles from './showApplicants.module.css'

/** Opens a drawer with the applicants. It closes after the first decision. */
export const showApplicants = (applicants: Applicants) =>
  showDrawer(
    '入群申请',
    (close) => (
      <>
        <button type="button" className={styles.close} aria-label="关闭" onClick={close}>
          <CloseIcon />
        </button>
        <ApplicantList applicants={applicants} onDecided={close} />
      </>
    ),
    { width: 225 },
  )

const ApplicantList = observer(function ApplicantList({ applicants, onDecided }: { applicants: Applicants; onDecided: () => void }) {
  const { people, decide, startPolling } = applicants
  const rows = useStableRowOrder(people, ({ userID }) => userID)
  const route = useRoute()
  useEffect(startPolling, [startPolling])
  const decideAs = (isAccepted: boolean) => async (person: Applicant) => {
    if (await lockFields(route, decide(person, isAccepted))) onDecided()
  }
  if (!rows.length) return <NoDataWidget text="暂无入群申请" />
  return (
    <LockableFields className={styles.list}>
      <ul data-dangerous>
        {rows.map((person) => (
          <li key={person.userID} className={styles.row} inert={!people.includes(person)}>
            <QLYNetworkImage url={person.avatar} width={40} height={40} shape="circle" isHeadImg />
            <span className={styles.texts}>
              <span className={styles.name}>{person.nickname}</span>
              申请加入
            </span>
            <TapButton className={styles.accept} onTap={() => decideAs(true)(person)}>
              同意
            </TapButton>
            <TapButton className={styles.refuse} onTap={() => decideAs(false)(person)}>
              拒绝
            </TapButton>
          </li>
        ))}
      </ul>
    </LockableFields>
  )
})

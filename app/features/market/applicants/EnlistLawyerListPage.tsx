import { observer } from 'mobx-react-lite'
import ChangeIcon from '~icons/ph/swap'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { SwipeRow } from '../../../ui/lists/SwipeRow'
import { ApplicantRow } from './ApplicantRow'
import { EnlistLawyerListController } from './EnlistLawyerListController'

/** From this number of applicants on, the user can reject all of them at once. */
const minApplicantsToRejectAll = 5

export const EnlistLawyerListPage = observer(function EnlistLawyerListPage() {
  const { applicants, openApplicant, reject } = useController(EnlistLawyerListController)
  return (
    <BasePage
      title="应征列表"
      bottom={applicants.rows.length >= minApplicantsToRejectAll && <CustomButton text="不满意？更换全部律师" onTap={() => reject()} />}
    >
      <RefreshableList
        list={applicants}
        rowKey={({ id }) => id ?? ''}
        row={(applicant) => (
          <SwipeRow
            width="20%"
            actions={[{ label: '更换律师', icon: <ChangeIcon />, background: '#f85d58', onAction: () => reject(applicant) }]}
          >
            <ApplicantRow applicant={applicant} onOpen={openApplicant} />
          </SwipeRow>
        )}
        divided
      />
    </BasePage>
  )
})

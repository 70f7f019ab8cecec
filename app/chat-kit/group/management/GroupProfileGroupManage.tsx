import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { BasePage } from '../../../core/pages/BasePage'
import { navigator } from '../../../core/pages/navigator'
import { CardRow } from '../../../ui/forms/RowCard'
import { isWide } from '../../core/wideLayout'
import type { GroupPageProps } from '../GroupHost'
import { GroupProfileGroupManagePage } from './GroupProfileGroupManagePage'
import styles from './management.module.css'

const title = '群管理'

/** Opens the management of a group: on its own page, or below the row in the wide layout. */
export const GroupProfileGroupManage = observer(function GroupProfileGroupManage(props: GroupPageProps) {
  const [isExpanded, setIsExpanded] = useState(false)
  const openManagement = () => {
    if (isWide) return setIsExpanded(!isExpanded)
    navigator.show(
      <BasePage title={title}>
        <GroupProfileGroupManagePage {...props} />
      </BasePage>,
      { name: '/groupManagement' },
    )
  }
  return (
    <div className={styles.entry} data-open={isExpanded || undefined}>
      <CardRow title={title} onTap={openManagement} />
      {isExpanded && <GroupProfileGroupManagePage {...props} />}
    </div>
  )
})

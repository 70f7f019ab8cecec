import type { ReactNode } from 'react'
import SearchIcon from '~icons/ph/magnifying-glass'
import { useController } from '../../../core/pages/NavigatorView'
import { pushNamed } from '../../../core/pages/navigator'
import { TapButton } from '../../../ui/buttons/TapButton'
import styles from './ConversationsHead.module.css'
import { LegalDepartmentController } from './LegalDepartmentController'

interface ConversationsHeadProps {
  title: string
  buttons?: ReactNode
  /** What the search page looks for. */
  searched: 'groups' | 'people'
}

export function ConversationsHead({ title, buttons, searched }: ConversationsHeadProps) {
  const { markAllRead } = useController(LegalDepartmentController)
  return (
    <header className={styles.head}>
      <div className={styles.bar}>
        <TapButton className={styles.markRead} onTap={markAllRead}>
          一键已读
        </TapButton>
        <h1 className={styles.title}>{title}</h1>
        <div className={styles.buttons}>{buttons}</div>
      </div>
      <button type="button" className={styles.search} onClick={() => void pushNamed('/groupListSearch', { args: { searched } })}>
        <SearchIcon />
        搜索
      </button>
    </header>
  )
}

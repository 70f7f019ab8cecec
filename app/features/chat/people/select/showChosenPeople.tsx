import { observer } from 'mobx-react-lite'
import { VList } from 'virtua'
import CloseIcon from '~icons/ph/x'
import { showDrawer } from '../../../../ui/sheets/showDrawer'
import type { SelectPersonController } from './SelectPersonController'
import styles from './showChosenPeople.module.css'

const label = '已选人员'

/** Opens a drawer with the selected people, who can be removed there. */
export const showChosenPeople = (controller: SelectPersonController) =>
  showDrawer(
    label,
    (close) => (
      <>
        <header className={styles.header}>
          <button type="button" aria-label="关闭" onClick={close}>
            <CloseIcon />
          </button>
          <h2>{label}</h2>
        </header>
        <ChosenPeople controller={controller} />
      </>
    ),
    { width: 275 },
  )

const ChosenPeople = observer(function ChosenPeople({ controller }: { controller: SelectPersonController }) {
  const { members, choice, isMember } = controller
  return (
    <VList data={[...members, ...choice.people]} itemSize={48} className={styles.people}>
      {(person) => (
        <div key={person.userID} className={styles.person}>
          <span>{person.nickName}</span>
          <button type="button" disabled={isMember(person.userID)} onClick={() => choice.toggle(person)}>
            删除
          </button>
        </div>
      )}
    </VList>
  )
})

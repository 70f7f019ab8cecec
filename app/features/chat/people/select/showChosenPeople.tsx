import { observer } from 'mobx-react-lite'
import { VList } from 'virtua'
import CloseIcon from '~icons/ph/x'
import { TapButton } from '../../../../ui/buttons/TapButton'
import { showDrawer } from '../../../../ui/sheets/showDrawer'
import type { SelectPersonController } from './SelectPersonController'
import styles from './showChosenPeople.module.css'

const label = '已选人员'

/** Slides in who is chosen, each to be taken off again. */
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
        <div className={styles.person}>
          <span>{person.nickName}</span>
          {/* Gives a promise, so that the second one of a double tap is left out: the next person stands there by then. */}
          <TapButton disabled={isMember(person.userID)} onTap={async () => choice.toggle(person)}>
            删除
          </TapButton>
        </div>
      )}
    </VList>
  )
})

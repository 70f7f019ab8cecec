import { observer } from 'mobx-react-lite'
import { VList } from 'virtua'
import CloseIcon from '~icons/ph/x'
import { navigator } from '../../../../core/navigator'
import { Overlay } from '../../../../ui/overlays/Overlay'
import type { SelectPersonController } from './SelectPersonController'
import styles from './showChosenPeople.module.css'

const label = '已选人员'

/** Slides in who is chosen, each to be taken off again. */
export function showChosenPeople(controller: SelectPersonController) {
  const shown = navigator.show(
    <Overlay
      className={styles.ground}
      slides
      card={{ className: styles.drawer }}
      closing="free"
      label={label}
      onLeave={() => shown.close()}
      content={() => (
        <>
          <header className={styles.header}>
            <button type="button" aria-label="关闭" onClick={() => shown.close()}>
              <CloseIcon />
            </button>
            <h2>{label}</h2>
          </header>
          <ChosenPeople controller={controller} />
        </>
      )}
    />,
  )
}

const ChosenPeople = observer(function ChosenPeople({ controller }: { controller: SelectPersonController }) {
  const { members, choice, isMember } = controller
  return (
    <VList data={[...members, ...choice.people]} itemSize={48} className={styles.people}>
      {(person) => (
        <div className={styles.person}>
          <span>{person.nickName}</span>
          <button type="button" disabled={isMember(person.userID)} onClick={() => choice.toggle(person)}>
            删除
          </button>
        </div>
      )}
    </VList>
  )
})

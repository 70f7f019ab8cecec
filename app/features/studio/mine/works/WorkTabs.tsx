import { observer } from 'mobx-react-lite'
import { TabBar } from '../../../../ui/tabs/TabBar'
import { AddLink } from '../../shared/AddLink'
import type { DigitalHumanMineController } from '../DigitalHumanMineController'
import styles from './WorkTabs.module.css'
import { workKindNames, workKinds } from './workKinds'

const tabNames = workKindNames.map((kind) => workKinds[kind].tab)

/** Tabs for the kinds of works, and chips to filter them by service. */
export const WorkTabs = observer(function WorkTabs({ controller }: { controller: DigitalHumanMineController }) {
  const { selectedKind, currentList, services, add, select, filter } = controller
  const { add: addText, serviceType } = workKinds[selectedKind]
  return (
    <>
      <div className={styles.head}>
        <div className={styles.tabs}>
          <TabBar scrolls tabs={tabNames} index={workKindNames.indexOf(selectedKind)} onChange={(index) => select(workKindNames[index]!)} />
        </div>
        <AddLink text={addText} onTap={add} />
      </div>
      <div className={styles.chips}>
        {services[serviceType].value?.map((service) => (
          <button
            key={String(service.id)}
            type="button"
            aria-pressed={service === currentList.service}
            onClick={() => void filter(service)}
          >
            <span>{service.showName}</span>
          </button>
        ))}
      </div>
    </>
  )
})

import { observer } from 'mobx-react-lite'
import RefreshIcon from '~icons/ph/arrows-clockwise'
import AddIcon from '~icons/ph/plus'
import NothingIcon from '~icons/ph/video-camera-duotone'
import { useController } from '../../../core/pages/NavigatorView'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { FloatingButton, FloatingButtons } from '../../../ui/buttons/FloatingButtons'
import { NoDataLine } from '../../../ui/lists/NoDataLine'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { DigitalHumanMineController } from './DigitalHumanMineController'
import styles from './DigitalHumanMineView.module.css'
import { AccountHead } from './head/AccountHead'
import { WorkCards } from './works/WorkCards'
import { WorkTabs } from './works/WorkTabs'
import { workKinds } from './works/workKinds'

/** The user's account in the studio, and the works that were made with it. */
export const DigitalHumanMineView = observer(function DigitalHumanMineView() {
  const controller = useController(DigitalHumanMineController)
  const { selectedKind, currentList, add, refresh } = controller
  const { none: noneText, add: addText } = workKinds[selectedKind]
  const header = (
    <>
      <AccountHead controller={controller} />
      <WorkTabs controller={controller} />
    </>
  )
  const footer = (
    <div className={styles.end}>
      <NoDataLine />
    </div>
  )
  const emptyList = (
    <div className={styles.nothing}>
      <NothingIcon />
      <p>{noneText}</p>
      <CustomButton text={addText} onTap={add} className={styles.first} />
    </div>
  )
  return (
    <div className={styles.mine}>
      <RefreshableList list={currentList.list} onRefresh={refresh} header={header} empty={emptyList} end={footer}>
        <WorkCards controller={controller} />
      </RefreshableList>
      <FloatingButtons isDocked>
        <FloatingButton isMain label={addText} icon={<AddIcon />} onTap={add} />
        <FloatingButton label="刷新" icon={<RefreshIcon />} onTap={() => controller.showLoadingDuring(currentList.list.reload())} />
      </FloatingButtons>
    </div>
  )
})

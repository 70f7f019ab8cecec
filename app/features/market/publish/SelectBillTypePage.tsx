import { observer } from 'mobx-react-lite'
import CheckIcon from '~icons/ph/check-circle'
import ArchiveIcon from '~icons/ph/folder-open-duotone'
import CollaborationIcon from '~icons/ph/handshake-duotone'
import TipIcon from '~icons/ph/info'
import AgencyIcon from '~icons/ph/scales-duotone'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { showBillSureDialog } from '../../../ui/dialogs/showBillSureDialog'
import { DataPlaceholder } from '../../../ui/lists/DataPlaceholder'
import { publishingTips } from './agreement'
import { SelectBillTypeController } from './SelectBillTypeController'
import styles from './SelectBillTypePage.module.css'

/** The images of the first three types. Any further types have none. */
const pictures = [CollaborationIcon, ArchiveIcon, AgencyIcon]

const showTips = () => showBillSureDialog(publishingTips, '操作提醒', { sureText: '我知道了' })

export const SelectBillTypePage = observer(function SelectBillTypePage() {
  const { billTypes, publish } = useController(SelectBillTypeController)
  return (
    <BasePage title="选择发单类型">
      {!billTypes.value && <DataPlaceholder source={billTypes} />}
      <div className={styles.page}>
        {billTypes.value?.map((type, index) => {
          const Picture = pictures[index]
          return (
            <button key={String(type.id)} type="button" className={styles.card} onClick={() => void publish(type)}>
              {Picture && <Picture />}
              <strong>{type.name}</strong>
              <span>{type.description}</span>
              <span className={styles.items}>
                {type.showItems?.map((item) => (
                  <span key={item}>
                    <CheckIcon />
                    {item}
                  </span>
                ))}
              </span>
            </button>
          )
        })}
        <button type="button" className={styles.tips} onClick={showTips}>
          <TipIcon />
          发单操作提示
        </button>
      </div>
    </BasePage>
  )
})

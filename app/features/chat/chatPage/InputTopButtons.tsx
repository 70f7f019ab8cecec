import { observer } from 'mobx-react-lite'
import type { ChatController } from './ChatController'
import { showLawyerHandover } from './handover/showLawyerHandover'
import styles from './InputTopButtons.module.css'
import { showGoodsSheet } from './shop/showGoodsSheet'
import { showOrderSheet } from './shop/showOrderSheet'

/** The app's own tools, above the message input. */
export const InputTopButtons = observer(function InputTopButtons({ controller }: { controller: ChatController }) {
  const { isSingle, isMallIm, status, groupID, shopItems } = controller
  const tools: [name: string, isVisible: boolean, onTap: () => unknown][] = [
    ['工单查询', status.hasWorkOrders, controller.openWorkOrders],
    ['聊天记录', !isMallIm, controller.openRecords],
    ['律师对接', status.canHandOver, () => showLawyerHandover(groupID)],
    ['记事本', !isSingle && !isMallIm, controller.openNotepad],
    ['总部调解', !isMallIm && status.canRequestMediation, controller.requestMediation],
    ['发送商品', isMallIm, () => showGoodsSheet(shopItems)],
    ['发送订单', isMallIm, () => showOrderSheet(shopItems)],
  ]
  return (
    <div className={styles.tools}>
      {tools
        .filter(([, isVisible]) => isVisible)
        .map(([name, , onTap]) => (
          <button key={name} type="button" onClick={() => void onTap()}>
            {name}
            {name === '工单查询' && status.hasWorkOrderNews && <span className={styles.news} role="img" aria-label="有新进展" />}
          </button>
        ))}
    </div>
  )
})

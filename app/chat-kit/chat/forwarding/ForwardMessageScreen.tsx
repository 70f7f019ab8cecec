import { useLayoutEffect, useState } from 'react'
import { BasePage } from '../../../core/pages/BasePage'
import { useRoute } from '../../../core/pages/NavigatorView'
import { navigator } from '../../../core/pages/navigator'
import type { Conversation } from '../../../platform/chat'
import styles from './ForwardMessageScreen.module.css'
import { RecentForwardList } from './RecentForwardList'

/** Lets the user choose one conversation by a tap, or tick several. Closes with these conversations as its result. */
export function ForwardMessageScreen() {
  const route = useRoute()
  const [multiChoice, setMultiChoice] = useState(false)
  const [chosen, setChosen] = useState<Conversation[]>([])
  const closeWith = (receivers: Conversation[]) => navigator.close(route, receivers)
  const cancel = () => {
    if (!multiChoice) return navigator.close(route)
    setMultiChoice(false)
    setChosen([])
  }
  useLayoutEffect(() => {
    route.onBack = cancel
  })
  return (
    <BasePage
      title={multiChoice ? '选择多个会话' : '选择一个会话'}
      background="white"
      barBackground="#f2f3f5"
      barColor="black"
      back={<span className={styles.cancel}>取消</span>}
      onBack={cancel}
      right={
        <button
          key={String(multiChoice)} // "完成" is a new element, so that `AppRoot` ignores the second tap of a double tap on "多选"
          type="button"
          className={styles.right}
          onClick={() => (multiChoice ? closeWith(chosen) : setMultiChoice(true))}
        >
          {multiChoice ? '完成' : '多选'}
        </button>
      }
    >
      <RecentForwardList multiChoice={multiChoice} chosen={chosen} onChanged={multiChoice ? setChosen : closeWith} />
    </BasePage>
  )
}

import { useLayoutEffect, useState } from 'react'
import { BasePage } from '../../../core/pages/BasePage'
import { useRoute } from '../../../core/pages/NavigatorView'
import { navigator } from '../../../core/pages/navigator'
import type { Conversation } from '../../../platform/chat'
import styles from './ForwardMessageScreen.module.css'
import { RecentForwardList } from './RecentForwardList'

/** Closes with the conversations that the user has chosen: one by a tap, or several that are ticked. */
export function ForwardMessageScreen() {
  const route = useRoute()
  const [multiChoice, setMultiChoice] = useState(false)
  const [chosen, setChosen] = useState<Conversation[]>([])
  const forward = (to: Conversation[]) => navigator.close(route, to)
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
          key={String(multiChoice)} // "完成" is another button than "多选", and takes no second tap of a double tap
          type="button"
          className={styles.right}
          onClick={() => (multiChoice ? forward(chosen) : setMultiChoice(true))}
        >
          {multiChoice ? '完成' : '多选'}
        </button>
      }
    >
      <RecentForwardList multiChoice={multiChoice} chosen={chosen} onChanged={multiChoice ? setChosen : forward} />
    </BasePage>
  )
}

import { useState } from 'react'
import type { Conversation } from '../../../platform/chat'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import styles from './ForwardWindow.module.css'
import { RecentForwardList } from './RecentForwardList'

/** On wide screens: lets the user tick the conversations that get the messages. */
export function ForwardWindow({ onSend }: { onSend: (chosen: Conversation[]) => void }) {
  const [chosen, setChosen] = useState<Conversation[]>([])
  return (
    <>
      <div className={styles.list}>
        <RecentForwardList multiChoice chosen={chosen} onChanged={setChosen} />
      </div>
      <div className={styles.buttons}>
        <CustomButton text="发送" disabled={!chosen.length} onTap={() => onSend(chosen)} />
      </div>
    </>
  )
}

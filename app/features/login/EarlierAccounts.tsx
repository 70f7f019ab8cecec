import { useEffect, useRef } from 'react'
import { LoginHistoryWidget } from '../../ui/login/LoginHistoryWidget'
import styles from './LoginForm.module.css'

/** The earlier accounts, below the phone number. They scroll into view when the keyboard leaves less room. */
export function EarlierAccounts({ onPick }: { onPick: (mobile: string) => void }) {
  const panel = useRef<HTMLDivElement>(null)
  useEffect(() => {
    const resizeObserver = new ResizeObserver(() => panel.current?.scrollIntoView({ block: 'nearest', behavior: 'smooth' }))
    resizeObserver.observe(panel.current!)
    resizeObserver.observe(panel.current!.closest('main')!)
    return () => resizeObserver.disconnect()
  }, [])

  const pick = (mobile: string) => {
    ;(document.activeElement as HTMLElement).blur()
    onPick(mobile)
  }
  return (
    // A tap outside the field closes the keyboard and this panel, but a tap inside the panel must not.
    <div ref={panel} className={styles.history} onPointerUp={(event) => event.stopPropagation()}>
      <LoginHistoryWidget onPick={pick} />
    </div>
  )
}

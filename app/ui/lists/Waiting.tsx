import { useLayoutEffect, useRef } from 'react'
import { loading } from '../../core/pages/loading'
import { useRoute } from '../../core/pages/NavigatorView'
import styles from './Waiting.module.css'

interface WaitingProps {
  /** As many as would come in a small place; else they fill the room. */
  rows?: number
}

/** Grey rows where the content will come, once it takes a moment. */
export function Waiting({ rows = 12 }: WaitingProps) {
  const place = useRef<HTMLDivElement>(null)
  const route = useRoute()
  useLayoutEffect(() => {
    const shown = place.current!
    loading.greyRows.set(shown, route)
    return () => void loading.greyRows.delete(shown)
  }, [route])
  return (
    <div ref={place} className={styles.waiting} data-instead role="progressbar" aria-label="正在加载">
      {Array.from({ length: rows }, (_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: they are all alike
        <span key={index} className={styles.row} />
      ))}
    </div>
  )
}

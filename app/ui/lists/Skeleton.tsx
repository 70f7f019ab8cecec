import { useLayoutEffect, useRef } from 'react'
import { loading } from '../../core/pages/loading'
import { useRoute } from '../../core/pages/NavigatorView'
import styles from './Skeleton.module.css'

interface SkeletonProps {
  /** The number of placeholder rows. The default fills a page. */
  rows?: number
}

/** Grey placeholder rows, which appear if loading takes longer than a moment. */
export function Skeleton({ rows = 12 }: SkeletonProps) {
  const element = useRef<HTMLDivElement>(null)
  const route = useRoute()
  useLayoutEffect(() => {
    const placeholder = element.current!
    loading.placeholders.set(placeholder, route)
    return () => void loading.placeholders.delete(placeholder)
  }, [route])
  return (
    <div ref={element} className={styles.waiting} data-instead role="progressbar" aria-label="正在加载">
      {Array.from({ length: rows }, (_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the rows are all alike
        <span key={index} className={styles.row} />
      ))}
    </div>
  )
}

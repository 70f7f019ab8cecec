import { useLayoutEffect, useRef } from 'react'
import { navigator, type Route } from '../../core/pages/navigator'
import styles from './Breadcrumbs.module.css'
import type { Breadcrumb } from './breadcrumbsTo'

function goBackTo(page: Route) {
  for (const deeperPage of navigator.routes.slice(navigator.routes.indexOf(page) + 1).toReversed()) navigator.close(deeperPage)
}

/** The levels that the user has passed through, ending with the current one. A tap on another level goes back to it. */
export function Breadcrumbs({ levels }: { levels: Breadcrumb[] }) {
  const bar = useRef<HTMLElement>(null)
  useLayoutEffect(() => {
    if (bar.current) bar.current.scrollLeft = bar.current.scrollWidth
  }, [])
  if (levels.length === 0) return null
  return (
    <nav ref={bar} className={styles.bar} aria-label="路径">
      {levels.map(({ page, name }, index) => {
        const isCurrent = index === levels.length - 1
        return (
          <button
            key={page.id}
            type="button"
            className={styles.level}
            aria-current={isCurrent || undefined}
            disabled={isCurrent}
            onClick={() => goBackTo(page)}
          >
            {name}
          </button>
        )
      })}
    </nav>
  )
}

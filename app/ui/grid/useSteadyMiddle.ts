import { useLayoutEffect, useRef } from 'react'

/** Drawn larger or smaller, what was in the middle stays there. */
export function useSteadyMiddle(scroller: HTMLElement, scale: number) {
  const drawnAt = useRef(scale)
  const { scrollLeft, scrollTop } = scroller // once it is drawn smaller, the browser has moved what stood near its end
  useLayoutEffect(() => {
    const grown = scale / drawnAt.current
    drawnAt.current = scale
    if (grown === 1) return
    const { clientWidth, clientHeight } = scroller
    scroller.scrollTo({
      left: (scrollLeft + clientWidth / 2) * grown - clientWidth / 2,
      top: (scrollTop + clientHeight / 2) * grown - clientHeight / 2,
      behavior: 'instant',
    })
  }, [scroller, scale, scrollLeft, scrollTop])
}

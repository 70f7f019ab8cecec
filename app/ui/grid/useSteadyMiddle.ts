import { useLayoutEffect, useRef } from 'react'

/** Keeps the middle of the view in place when the scale changes. */
export function useSteadyMiddle(scroller: HTMLElement, scale: number) {
  const drawnAt = useRef(scale)
  const { scrollLeft, scrollTop } = scroller // read before drawing, because the browser changes both when the table shrinks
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

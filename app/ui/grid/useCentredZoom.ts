import { useLayoutEffect, useRef } from 'react'

/** Keeps the middle of the view in place when the scale changes. */
export function useCentredZoom(scroller: HTMLElement, scale: number) {
  const drawnScale = useRef(scale)
  // Read before drawing, because the browser changes the scroll position when the table shrinks.
  const { scrollLeft, scrollTop } = scroller
  useLayoutEffect(() => {
    const zoomFactor = scale / drawnScale.current
    drawnScale.current = scale
    if (zoomFactor === 1) return
    const { clientWidth, clientHeight } = scroller
    scroller.scrollTo({
      left: (scrollLeft + clientWidth / 2) * zoomFactor - clientWidth / 2,
      top: (scrollTop + clientHeight / 2) * zoomFactor - clientHeight / 2,
      behavior: 'instant',
    })
  }, [scroller, scale, scrollLeft, scrollTop])
}

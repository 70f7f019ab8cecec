import { useLayoutEffect, useState } from 'react'

/** The part of a scroller's content that is drawn, in pixels. */
interface View {
  left: number
  right: number
  top: number
  bottom: number
}

/** Pixels that are drawn beyond the screen on each side, and pixels of scrolling after which the view is updated. */
const pixelsAhead = 240
const step = 120

function viewOf({ scrollLeft, scrollTop, clientWidth, clientHeight }: HTMLElement): View {
  const left = roundDownToStep(scrollLeft)
  const top = roundDownToStep(scrollTop)
  return {
    left: left - pixelsAhead,
    right: left + clientWidth + step + pixelsAhead,
    top: top - pixelsAhead,
    bottom: top + clientHeight + step + pixelsAhead,
  }
}

const roundDownToStep = (offset: number) => Math.floor(offset / step) * step

const isSameView = (a: View, b: View) => a.left === b.left && a.right === b.right && a.top === b.top && a.bottom === b.bottom

export function useViewport(scroller: HTMLElement): View {
  const [view, setView] = useState(() => viewOf(scroller))
  useLayoutEffect(() => {
    const update = () => {
      const newView = viewOf(scroller)
      setView((oldView) => (isSameView(oldView, newView) ? oldView : newView))
    }
    const resizeObserver = new ResizeObserver(update)
    resizeObserver.observe(scroller)
    scroller.addEventListener('scroll', update, { passive: true })
    return () => {
      resizeObserver.disconnect()
      scroller.removeEventListener('scroll', update)
    }
  }, [scroller])
  return view
}

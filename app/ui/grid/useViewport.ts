import { useLayoutEffect, useState } from 'react'

/** The part of a scroller's content that is drawn, in pixels. */
interface View {
  left: number
  right: number
  top: number
  bottom: number
}

/** Pixels that are drawn beyond the screen on each side, and pixels of scrolling after which the view is updated. */
const ahead = 240
const step = 120

function viewOf({ scrollLeft, scrollTop, clientWidth, clientHeight }: HTMLElement): View {
  const left = stepBefore(scrollLeft)
  const top = stepBefore(scrollTop)
  return { left: left - ahead, right: left + clientWidth + step + ahead, top: top - ahead, bottom: top + clientHeight + step + ahead }
}

const stepBefore = (index: number) => Math.floor(index / step) * step

const isSame = (one: View, other: View) =>
  one.left === other.left && one.right === other.right && one.top === other.top && one.bottom === other.bottom

export function useViewport(scroller: HTMLElement): View {
  const [view, setView] = useState(() => viewOf(scroller))
  useLayoutEffect(() => {
    const update = () => {
      const now = viewOf(scroller)
      setView((before) => (isSame(before, now) ? before : now))
    }
    const resizing = new ResizeObserver(update)
    resizing.observe(scroller)
    scroller.addEventListener('scroll', update, { passive: true })
    return () => {
      resizing.disconnect()
      scroller.removeEventListener('scroll', update)
    }
  }, [scroller])
  return view
}

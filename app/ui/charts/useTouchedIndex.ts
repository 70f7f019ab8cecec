import { type PointerEvent, useEffect, useRef, useState } from 'react'

/**
 * Returns the index of the data point that a finger touches or drags to. It stays selected until the user taps outside of the
 * chart. Spread the returned `plot` on the element that the data points fill, each with the same width.
 */
export function useTouchedIndex(count: number) {
  const element = useRef<HTMLDivElement>(null)
  const [touchedIndex, setTouchedIndex] = useState<number | null>(null)
  useEffect(() => {
    if (touchedIndex === null) return
    const deselectIfOutside = ({ target }: Event) => !element.current?.contains(target as Node) && setTouchedIndex(null)
    document.addEventListener('pointerdown', deselectIfOutside)
    return () => document.removeEventListener('pointerdown', deselectIfOutside)
  }, [touchedIndex])

  const selectTouched = ({ buttons, clientX, currentTarget }: PointerEvent) => {
    if (!buttons || count === 0) return
    const { left, width } = currentTarget.getBoundingClientRect()
    const index = Math.floor(((clientX - left) / width) * count)
    setTouchedIndex(Math.min(Math.max(index, 0), count - 1))
  }
  const plot = { ref: element, onPointerDown: selectTouched, onPointerMove: selectTouched, onPointerCancel: () => setTouchedIndex(null) }
  return { touched: touchedIndex !== null && touchedIndex < count ? touchedIndex : null, plot }
}

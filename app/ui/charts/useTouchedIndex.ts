import { type PointerEvent, useEffect, useRef, useState } from 'react'

/**
 * Returns the index of the data point that a finger touches or drags to. It stays selected until the user taps outside of the
 * chart. Spread `plot` on the element whose width the data points share equally.
 */
export function useTouchedIndex(count: number) {
  const element = useRef<HTMLDivElement>(null)
  const [touched, setTouched] = useState<number | null>(null)
  useEffect(() => {
    if (touched === null) return
    const letGo = ({ target }: Event) => !element.current?.contains(target as Node) && setTouched(null)
    document.addEventListener('pointerdown', letGo)
    return () => document.removeEventListener('pointerdown', letGo)
  }, [touched])

  const touch = ({ buttons, clientX, currentTarget }: PointerEvent) => {
    if (!buttons || count === 0) return
    const { left, width } = currentTarget.getBoundingClientRect()
    const index = Math.floor(((clientX - left) / width) * count)
    setTouched(Math.min(Math.max(index, 0), count - 1))
  }
  const plot = { ref: element, onPointerDown: touch, onPointerMove: touch, onPointerCancel: () => setTouched(null) }
  return { touched: touched !== null && touched < count ? touched : null, plot }
}

import { type KeyboardEvent, type MouseEvent, useLayoutEffect, useMemo, useRef } from 'react'
import styles from './Wheel.module.css'

/** As the style sheet has it. */
const rowHeight = 50
const steps: Record<string, number> = { ArrowUp: -1, ArrowDown: 1 }

interface WheelProps {
  /** What is chosen with it, for those who can't see it. */
  label: string
  options: readonly string[]
  index: number
  /** Told as soon as an option comes between the lines, or is tapped. */
  onChange: (index: number) => void
}

/** A column of options that a finger turns. The one between the two lines is chosen. */
export function Wheel({ label, options, index, onChange }: WheelProps) {
  const wheel = useRef<HTMLDivElement>(null)
  const chosen = useRef(0)
  /** On its way to what was tapped: what passes between the lines meanwhile is not chosen. */
  const isOnItsWay = useRef(false)
  const rows = useMemo(
    () => (
      <div aria-hidden="true">
        {options.map((option, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the place is what is chosen, and names may be the same
          <div key={place} className={styles.row}>
            {option}
          </div>
        ))}
      </div>
    ),
    [options],
  )

  // biome-ignore lint/correctness/useExhaustiveDependencies: other options may stand elsewhere
  useLayoutEffect(() => {
    if (chosen.current === index) return
    chosen.current = index
    wheel.current!.scrollTo({ top: index * rowHeight, behavior: 'instant' })
  }, [index, options])

  const choose = (place: number) => {
    if (place === chosen.current) return
    chosen.current = place
    onChange(place)
  }
  const chooseMiddle = () => choose(Math.round(wheel.current!.scrollTop / rowHeight))
  const turnTo = (place: number) => {
    if (place < 0 || place >= options.length) return
    isOnItsWay.current = true
    wheel.current!.scrollTo({ top: place * rowHeight })
    choose(place)
  }
  return (
    <div
      ref={wheel}
      className={styles.wheel}
      role="spinbutton"
      tabIndex={0}
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={options.length - 1}
      aria-valuenow={index}
      aria-valuetext={options[index]}
      onClick={({ target, currentTarget }: MouseEvent) => turnTo([...currentTarget.firstElementChild!.children].indexOf(target as Element))}
      onPointerDown={() => {
        isOnItsWay.current = false
      }}
      onScroll={() => isOnItsWay.current || chooseMiddle()}
      onScrollEnd={() => {
        isOnItsWay.current = false
        chooseMiddle()
      }}
      onKeyDown={(event: KeyboardEvent) => {
        const step = steps[event.key]
        if (!step) return
        event.preventDefault()
        turnTo(chosen.current + step)
      }}
    >
      {rows}
    </div>
  )
}

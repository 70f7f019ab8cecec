import { type KeyboardEvent, type MouseEvent, useLayoutEffect, useMemo, useRef } from 'react'
import styles from './Wheel.module.css'

/** In pixels. The style sheet uses the same height. */
const rowHeight = 50
const steps: Record<string, number> = { ArrowUp: -1, ArrowDown: 1 }

interface WheelProps {
  /** Accessible name. */
  label: string
  options: readonly string[]
  index: number
  /** Called as soon as an option is between the lines, or tapped. */
  onChange: (index: number) => void
}

/** A column of options that the user scrolls. The option between the two lines is selected. */
export function Wheel({ label, options, index, onChange }: WheelProps) {
  const wheel = useRef<HTMLDivElement>(null)
  const chosenIndex = useRef(0)
  /** True while the wheel turns to a selected option. The options that it passes are not selected. */
  const isTurning = useRef(false)
  const rows = useMemo(
    () => (
      <div aria-hidden="true">
        {options.map((option, optionIndex) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the index is what is selected, and names may repeat
          <div key={optionIndex} className={styles.row}>
            {option}
          </div>
        ))}
      </div>
    ),
    [options],
  )

  // biome-ignore lint/correctness/useExhaustiveDependencies: the position may differ if the options have changed
  useLayoutEffect(() => {
    if (chosenIndex.current === index) return
    chosenIndex.current = index
    wheel.current!.scrollTo({ top: index * rowHeight, behavior: 'instant' })
  }, [index, options])

  const choose = (newIndex: number) => {
    if (newIndex === chosenIndex.current) return
    chosenIndex.current = newIndex
    onChange(newIndex)
  }
  const chooseMiddle = () => choose(Math.round(wheel.current!.scrollTop / rowHeight))
  const turnTo = (newIndex: number) => {
    if (newIndex < 0 || newIndex >= options.length) return
    isTurning.current = true
    wheel.current!.scrollTo({ top: newIndex * rowHeight })
    choose(newIndex)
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
        isTurning.current = false
      }}
      onScroll={() => isTurning.current || chooseMiddle()}
      onScrollEnd={() => {
        isTurning.current = false
        chooseMiddle()
      }}
      onKeyDown={(event: KeyboardEvent) => {
        const step = steps[event.key]
        if (!step) return
        event.preventDefault()
        turnTo(chosenIndex.current + step)
      }}
    >
      {rows}
    </div>
  )
}

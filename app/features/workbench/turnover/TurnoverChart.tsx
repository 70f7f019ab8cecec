import { type PointerEvent, useEffect, useRef, useState } from 'react'
import { axisOf } from './amounts'
import styles from './TurnoverChart.module.css'

/** So many numbers fit below the bars on the narrowest phone. */
const mostNumbers = 12

const percent = (share: number) => `${share * 100}%`

/** A bar for each amount. A finger on one, or drawn across them, shows what it stands for. */
export function TurnoverChart({ amounts }: { amounts: readonly number[] }) {
  const plot = useRef<HTMLDivElement>(null)
  const [touched, setTouched] = useState<number | null>(null)
  useEffect(() => {
    if (touched === null) return
    const letGo = ({ target }: Event) => !plot.current?.contains(target as Node) && setTouched(null)
    document.addEventListener('pointerdown', letGo)
    return () => document.removeEventListener('pointerdown', letGo)
  }, [touched])

  const touch = ({ buttons, clientX, currentTarget }: PointerEvent) => {
    if (!buttons || amounts.length === 0) return
    const { left, width } = currentTarget.getBoundingClientRect()
    const place = Math.floor(((clientX - left) / width) * amounts.length)
    setTouched(Math.min(Math.max(place, 0), amounts.length - 1))
  }

  const axis = axisOf(amounts)
  const lowest = axis[0]!
  const range = axis.at(-1)! - lowest
  const share = (amount: number) => percent(amount / range)
  const numberEach = Math.ceil(amounts.length / mostNumbers)
  const shown = touched === null ? undefined : amounts[touched]
  return (
    <div className={styles.chart}>
      <div className={styles.axis} aria-hidden="true">
        {axis.toReversed().map((amount) => (
          <span key={amount}>{amount}</span>
        ))}
      </div>
      <div
        ref={plot}
        className={styles.plot}
        data-touched={shown !== undefined || undefined}
        onPointerDown={touch}
        onPointerMove={touch}
        onPointerCancel={() => setTouched(null)}
      >
        {axis.slice(1, -1).map((amount) => (
          <div key={amount} className={styles.line} style={{ bottom: share(amount - lowest) }} />
        ))}
        <ul className={styles.columns} aria-label="成交金额">
          {amounts.map((amount, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a bar is its place
            <li key={index} aria-label={`${index + 1}：${amount}`} data-touched={index === touched || undefined}>
              <span className={styles.bar} style={{ bottom: share(Math.min(amount, 0) - lowest), height: share(Math.abs(amount)) }} />
              {index % numberEach === 0 && <span className={styles.number}>{index + 1}</span>}
            </li>
          ))}
        </ul>
        {shown !== undefined && (
          <Tip amount={shown} across={percent((touched! + 0.5) / amounts.length)} bottom={share(Math.max(shown, 0) - lowest)} />
        )}
      </div>
    </div>
  )
}

/** Moves against its place, so that it never leaves the chart. */
function Tip({ amount, across, bottom }: { amount: number; across: string; bottom: string }) {
  return (
    <output className={styles.tip} style={{ left: across, bottom, translate: `-${across} 0` }}>
      {amount}
    </output>
  )
}

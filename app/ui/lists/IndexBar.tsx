/*
 * Turns the height of a touch on the bar into a letter and passes it to `onJump`, once per letter
 * while the finger stays on it. The touched letter is also the sign that a slide is under way:
 * moves are ignored without it, and lifting the finger clears it along with the hint.
 */
import { type PointerEvent, useState } from 'react'
import styles from './IndexBar.module.css'

interface IndexBarProps {
  letters: string[]
  onJump: (letter: string) => void
}

/** The initial letters of a long list. Touching or sliding over a letter scrolls to it. */
export function IndexBar({ letters, onJump }: IndexBarProps) {
  const [touchedLetter, setTouchedLetter] = useState<string | null>(null)
  const selectLetter = ({ currentTarget, clientY }: PointerEvent) => {
    const { top, height } = currentTarget.getBoundingClientRect()
    // With 26 letters on a bar 520 pixels high, a touch 130 pixels down gives 6.5, so index 6.
    const index = Math.floor(((clientY - top) / height) * letters.length)
    // A captured finger can slide past either end, which then keeps the first or last letter.
    const letter = letters[Math.max(0, Math.min(index, letters.length - 1))]
    if (!letter || letter === touchedLetter) return
    setTouchedLetter(letter)
    onJump(letter)
  }
  const clearTouchedLetter = () => setTouchedLetter(null)
  return (
    <>
      <nav
        className={styles.bar}
        aria-label="字母索引"
        onPointerDown={(event) => {
          event.currentTarget.setPointerCapture(event.pointerId)
          selectLetter(event)
        }}
        onPointerMove={(event) => touchedLetter && selectLetter(event)}
        onPointerUp={clearTouchedLetter}
        onPointerCancel={clearTouchedLetter}
      >
        {letters.map((letter) => (
          <button key={letter} type="button" tabIndex={-1} onClick={({ detail }) => detail === 0 && onJump(letter)}>
            {letter}
          </button>
        ))}
      </nav>
      {touchedLetter && <div className={styles.hint}>{touchedLetter}</div>}
    </>
  )
}

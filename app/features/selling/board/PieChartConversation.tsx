import { type PointerEvent, useState } from 'react'
import type { ConversationDataEntity } from '../../../records/investmentBoard'
import styles from './PieChartConversation.module.css'
import { sectionsOf } from './sectionsOf'

const size = 140
const hole = 40
const thickness = { resting: 30, touched: 60 }
/** Minimum percentage of a section with a text. On a smaller one, the text would cover the others. */
const minPercentWithText = 8

/** Returns a point on a circle around the middle. `share` is the part of a full turn, clockwise from the right. */
const at = (share: number, radius: number) => `${radius * Math.cos(share * 2 * Math.PI)} ${radius * Math.sin(share * 2 * Math.PI)}`

/** Returns the path of a section. A full ring is drawn slightly shorter, because an arc can't end where it begins. */
function piece(from: number, share: number, outer: number) {
  const to = from + Math.min(share, 0.9999)
  const isLong = share > 0.5 ? 1 : 0
  return `M${at(from, outer)}A${outer} ${outer} 0 ${isLong} 1 ${at(to, outer)}L${at(to, hole)}A${hole} ${hole} 0 ${isLong} 0 ${at(from, hole)}Z`
}

/** A ring chart of the conversations: with customers, with legal staff, and others. A touched section grows. */
export function PieChartConversation({ conversationData }: { conversationData: ConversationDataEntity | null }) {
  const [touched, setTouched] = useState(-1)
  const sections = sectionsOf(conversationData)
  const touch = ({ buttons, clientX, clientY, currentTarget }: PointerEvent) => {
    if (!buttons) return
    const { left, top, width } = currentTarget.getBoundingClientRect()
    const [x, y] = [clientX - left - width / 2, clientY - top - width / 2]
    const share = (Math.atan2(y, x) / (2 * Math.PI) + 1) % 1
    const isOnRing = Math.hypot(x, y) * (size / width) >= hole
    setTouched(isOnRing ? sections.findIndex((section) => share >= section.start && share < section.start + section.share) : -1)
  }
  const release = () => setTouched(-1)
  if (!sections.length) return null
  return (
    <div
      className={styles.pie}
      onPointerDown={touch}
      onPointerMove={touch}
      onPointerUp={release}
      onPointerCancel={release}
      onPointerLeave={release}
    >
      <svg
        viewBox={`${-size / 2} ${-size / 2} ${size} ${size}`}
        role="img"
        aria-label={sections.map(({ name, text }) => `${name} ${text}`).join('，')}
      >
        {sections.map(({ name, colour, start, share }, index) => (
          <path key={name} fill={colour} d={piece(start, share, hole + thickness[index === touched ? 'touched' : 'resting'])} />
        ))}
        {sections.map(({ name, text, percent, start, share }, index) => {
          const isTouched = index === touched
          if (!isTouched && percent < minPercentWithText) return null
          const width = thickness[isTouched ? 'touched' : 'resting']
          const [x, y] = at(start + share / 2, hole + width / 2).split(' ')
          return (
            <text key={name} x={x} y={y} textLength={width - 2} lengthAdjust="spacingAndGlyphs" data-touched={isTouched || undefined}>
              {text}
            </text>
          )
        })}
      </svg>
    </div>
  )
}

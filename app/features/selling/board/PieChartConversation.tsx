import { type PointerEvent, useState } from 'react'
import type { ConversationDataEntity } from '../../../records/investmentBoard'
import styles from './PieChartConversation.module.css'
import { sectionsOf } from './sectionsOf'

const size = 140
const holeRadius = 40
const thickness = { resting: 30, touched: 60 }
/** Minimum percentage of a section with a text. On a smaller section, the text would cover its neighbours. */
const minPercentWithText = 8

/** Returns a point on a circle around the middle. `share` is the part of a full turn, clockwise from the right. */
const pointAt = (share: number, radius: number) => `${radius * Math.cos(share * 2 * Math.PI)} ${radius * Math.sin(share * 2 * Math.PI)}`

/** Returns the path of a section. A full ring is drawn slightly shorter, because an arc can't end where it begins. */
function sectionPath(start: number, share: number, outerRadius: number) {
  const end = start + Math.min(share, 0.9999)
  const largeArcFlag = share > 0.5 ? 1 : 0
  return `M${pointAt(start, outerRadius)}A${outerRadius} ${outerRadius} 0 ${largeArcFlag} 1 ${pointAt(end, outerRadius)}L${pointAt(end, holeRadius)}A${holeRadius} ${holeRadius} 0 ${largeArcFlag} 0 ${pointAt(start, holeRadius)}Z`
}

/** A ring chart of the conversations: with customers, with legal staff, and others. A touched section grows. */
export function PieChartConversation({ conversationData }: { conversationData: ConversationDataEntity | null }) {
  const [touchedIndex, setTouchedIndex] = useState(-1)
  const sections = sectionsOf(conversationData)
  const handleTouch = ({ buttons, clientX, clientY, currentTarget }: PointerEvent) => {
    if (!buttons) return
    const { left, top, width } = currentTarget.getBoundingClientRect()
    const [x, y] = [clientX - left - width / 2, clientY - top - width / 2]
    const share = (Math.atan2(y, x) / (2 * Math.PI) + 1) % 1
    const isOnRing = Math.hypot(x, y) * (size / width) >= holeRadius
    setTouchedIndex(isOnRing ? sections.findIndex((section) => share >= section.start && share < section.start + section.share) : -1)
  }
  const release = () => setTouchedIndex(-1)
  if (!sections.length) return null
  return (
    <div
      className={styles.pie}
      onPointerDown={handleTouch}
      onPointerMove={handleTouch}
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
          <path
            key={name}
            fill={colour}
            d={sectionPath(start, share, holeRadius + thickness[index === touchedIndex ? 'touched' : 'resting'])}
          />
        ))}
        {sections.map(({ name, text, percent, start, share }, index) => {
          const isTouched = index === touchedIndex
          if (!isTouched && percent < minPercentWithText) return null
          const width = thickness[isTouched ? 'touched' : 'resting']
          const [x, y] = pointAt(start + share / 2, holeRadius + width / 2).split(' ')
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

import type { ReactNode } from 'react'
import CallIcon from '~icons/ph/phone-fill'
import { showTextToast } from '../../../core/pages/toast'
import { links } from '../../../platform/links'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import styles from './PersonCard.module.css'

interface PersonCardProps {
  avatar: string | null | undefined
  name: string | null | undefined
  /** Shown below the name. */
  about?: ReactNode
  /** Shows a button to call this number. With null, a tap on the button only shows an error. */
  mobile?: string | null
  /** Further content at the bottom of the card. */
  children?: ReactNode
}

const call = (mobile: string | null) => (mobile ? links.dial(mobile) : showTextToast('手机号有误'))

/** A card with the avatar and the name of a person. With `mobile`, there is a button to call them. */
export const PersonCard = ({ avatar, name, about, mobile, children }: PersonCardProps) => (
  <section className={styles.card}>
    <div className={styles.person}>
      <QLYNetworkImage url={avatar} width={58} height={58} shape="circle" isHeadImg />
      <div className={styles.words}>
        <strong>{name}</strong>
        {about}
      </div>
      {mobile !== undefined && (
        <button type="button" className={styles.call} aria-label="拨打电话" onClick={() => call(mobile)}>
          <CallIcon />
        </button>
      )}
    </div>
    {children}
  </section>
)

interface Figure {
  label: string
  value: ReactNode
  unit?: string
}

/** Figures about a person, side by side. */
export const FigureRow = ({ figures }: { figures: Figure[] }) => (
  <dl className={styles.figures}>
    {figures.map(({ label, value, unit }) => (
      <div key={label}>
        <dt>{label}</dt>
        <dd>
          {value}
          {unit && <small>{unit}</small>}
        </dd>
      </div>
    ))}
  </dl>
)

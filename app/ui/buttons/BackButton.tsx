import BackIcon from '~icons/ph/caret-left-bold'
import { navigator } from '../../core/pages/navigator'
import styles from './BackButton.module.css'

interface BackButtonProps {
  onTap?: () => void
  /** Positions the button. */
  className?: string
}

/** For a page without a title bar. */
export const BackButton = ({ onTap = () => void navigator.back(), className = '' }: BackButtonProps) => (
  <button type="button" className={`${styles.button} ${className}`} aria-label="返回" onClick={onTap}>
    <BackIcon />
  </button>
)

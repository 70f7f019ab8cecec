import styles from './VoiceIcon.module.css'

/** Sound waves that spread from the sender's side, animated while the message is playing. */
export const VoiceIcon = ({ isPlaying }: { isPlaying: boolean }) => (
  <svg className={styles.icon} data-playing={isPlaying || undefined} viewBox="0 0 16 16" width="16" height="16" aria-hidden="true">
    <circle cx="3.5" cy="8" r="1.5" />
    <path d="M6.6 4.6a4.8 4.8 0 0 1 0 6.8" />
    <path d="M9.8 2a8.5 8.5 0 0 1 0 12" />
  </svg>
)

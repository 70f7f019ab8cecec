import { TapButton } from '../buttons/TapButton'
import NoTalk from '../pictures/NoTalk'
import styles from './NoDataWidget.module.css'

interface NoDataWidgetProps {
  text?: string
  /** Why there is nothing, above the text. */
  reason?: string | null
  /** Where it can be tapped, say to try again. */
  onTap?: () => unknown
}

/** In place of what is not there, mostly the rows of a list. */
export function NoDataWidget({ text = '暂无数据', reason, onTap }: NoDataWidgetProps) {
  const content = (
    <>
      <NoTalk />
      <span className={styles.words}>
        {reason && <span className={styles.reason}>{reason}</span>}
        {text}
      </span>
    </>
  )
  const place = { className: styles.empty, 'data-instead': true }
  if (!onTap) return <div {...place}>{content}</div>
  return (
    <TapButton {...place} aria-label={text} onTap={onTap}>
      {content}
    </TapButton>
  )
}

import { TapButton } from '../buttons/TapButton'
import EmptyFolder from '../pictures/EmptyFolder'
import styles from './NoDataWidget.module.css'

interface NoDataWidgetProps {
  text?: string
  /** The reason why there is no content, shown above the text. */
  reason?: string | null
  /** Makes the whole area a button, for example to retry. */
  onTap?: () => unknown
}

/** Shown instead of missing content, usually instead of the rows of a list. */
export function NoDataWidget({ text = '暂无数据', reason, onTap }: NoDataWidgetProps) {
  const content = (
    <>
      <EmptyFolder />
      <span className={styles.words}>
        {reason && <span className={styles.reason}>{reason}</span>}
        {text}
      </span>
    </>
  )
  const frame = { className: styles.empty, 'data-instead': true }
  if (!onTap) return <div {...frame}>{content}</div>
  return (
    <TapButton {...frame} aria-label={text} onTap={onTap}>
      {content}
    </TapButton>
  )
}

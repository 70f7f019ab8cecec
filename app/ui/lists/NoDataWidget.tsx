import { TapButton } from '../buttons/TapButton'
import NoTalk from '../pictures/NoTalk'
import styles from './NoDataWidget.module.css'

interface NoDataWidgetProps {
  text?: string
  /** Where it can be tapped, say to try again. */
  onTap?: () => unknown
}

/** In place of what is not there, mostly the rows of a list. */
export function NoDataWidget({ text = '暂无数据', onTap }: NoDataWidgetProps) {
  const content = (
    <>
      <NoTalk />
      {text}
    </>
  )
  if (!onTap) return <div className={styles.empty}>{content}</div>
  return (
    <TapButton className={styles.empty} onTap={onTap}>
      {content}
    </TapButton>
  )
}

import type { ReactNode } from 'react'
import { timeText } from '../../../core/helpers/timeText'
import type { EvidenceLibKeywordsList } from '../../../records/evidence'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import styles from './EvidenceFrame.module.css'
import { EvidenceContent } from './items/EvidenceContent'

interface EvidenceFrameProps {
  item: EvidenceLibKeywordsList
  /** Shown to the right of the sender. `buttons` are to the right of the person who saved the evidence. */
  icons?: ReactNode
  buttons?: ReactNode
}

/** A piece of evidence, with its sender and the person who saved it. */
export const EvidenceFrame = ({ item, icons, buttons }: EvidenceFrameProps) => (
  <article className={styles.frame}>
    <header className={styles.origin}>
      <QLYNetworkImage url={item.avatar} width={24} height={24} shape="circle" isHeadImg />
      <span className={styles.sender}>{item.sender}</span>
      <time>{timeText(item.sendTime)}</time>
      {icons}
    </header>
    <EvidenceContent item={item} />
    <footer className={styles.foot}>
      <div className={styles.filing}>
        <span className={styles.tag}>存证：{item.createBy}</span>
        <time>{timeText(item.createTime)}</time>
      </div>
      {buttons}
    </footer>
  </article>
)

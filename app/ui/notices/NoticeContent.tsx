import { useState } from 'react'
import { HtmlView } from '../HtmlView'
import styles from './NoticeContent.module.css'

interface NoticeContentProps {
  /** Plain text, or HTML if it contains `<p>`. */
  content: string | null | undefined
  /** In pixels. A formatted text that is higher scrolls. */
  maxHeight: number
}

export function NoticeContent({ content, maxHeight }: NoticeContentProps) {
  const [isLoaded, setIsLoaded] = useState(false)
  if (!content) return null
  if (!content.includes('<p>')) return <p className={styles.text}>{content}</p>
  // Reserves `maxHeight` while the text loads, so that a long text does not push down the content below.
  return (
    <div className={styles.html} style={isLoaded ? { maxHeight } : { height: maxHeight }} data-loading={!isLoaded || undefined}>
      <HtmlView html={content} label="公告内容" onLoaded={() => setIsLoaded(true)} />
    </div>
  )
}

import { useState } from 'react'
import { HtmlView } from '../HtmlView'
import styles from './NoticeContent.module.css'

interface NoticeContentProps {
  /** Plain text, or HTML when it has paragraphs. */
  content: string | null | undefined
  /** More than this much of a formatted text scrolls. */
  maxHeight: number
}

/** What a notice says. */
export function NoticeContent({ content, maxHeight }: NoticeContentProps) {
  const [isLoaded, setIsLoaded] = useState(false)
  if (!content) return null
  if (!content.includes('<p>')) return <p className={styles.text}>{content}</p>
  // It keeps its room from the start, so that what is around it does not jump.
  return (
    <div className={styles.html} style={isLoaded ? { maxHeight } : { height: maxHeight }} data-loading={!isLoaded || undefined}>
      <HtmlView html={content} label="公告内容" onLoaded={() => setIsLoaded(true)} />
    </div>
  )
}

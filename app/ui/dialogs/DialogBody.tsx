import type { CSSProperties, ReactNode } from 'react'
import styles from './DialogBody.module.css'

interface DialogBodyProps {
  title?: ReactNode
  titleStyle?: CSSProperties
  /** How the text below the title is laid. */
  style?: CSSProperties
  children: ReactNode
}

/** A title, and what the dialog says below it; a long text scrolls. */
export function DialogBody({ title, titleStyle, style, children }: DialogBodyProps) {
  return (
    <div className={styles.body}>
      {title && (
        <h2 className={styles.title} style={titleStyle}>
          {title}
        </h2>
      )}
      <div className={styles.content} style={style}>
        {children}
      </div>
    </div>
  )
}

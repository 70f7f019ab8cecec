import type { CSSProperties, ReactNode } from 'react'
import styles from './DialogBody.module.css'

interface DialogBodyProps {
  title?: ReactNode
  titleStyle?: CSSProperties
  /** Style of the text below the title. */
  style?: CSSProperties
  children: ReactNode
}

/** The title and the text of a dialog. A long text scrolls. */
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
